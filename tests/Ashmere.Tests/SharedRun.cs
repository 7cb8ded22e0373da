using Ashmere.Tests;

[assembly: TestFramework(typeof(SharedRun))]

namespace Ashmere.Tests;

using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

/// <summary>
/// Lets several processes share these tests, as one process plays one game at a time: each takes the next test that no other
/// has taken. Their common folder is named by SHARED_TESTS; without it a process runs all.
/// </summary>
public sealed class SharedRun : XunitTestFramework
{
    private static readonly string? s_folder = Environment.GetEnvironmentVariable("SHARED_TESTS");

    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        s_folder == null ? base.CreateExecutor(assembly) : new Executor(new XunitTestAssembly(assembly, configFilePath: null, assemblyName: null));

    private static bool Take(IXunitTestCase test)
    {
        try
        {
            using var _ = new FileStream(Path.Combine(s_folder!, test.UniqueID), FileMode.CreateNew);
            return true;
        }
        catch (IOException) when (Directory.Exists(s_folder))
        {
            return false;
        }
    }

    private sealed class Executor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(
            IReadOnlyCollection<IXunitTestCase> testCases, IMessageSink messages, ITestFrameworkExecutionOptions options, CancellationToken cancellation) =>
            await new Runner().Run(TestAssembly, testCases, messages, options, cancellation);
    }

    private sealed class Runner : XunitTestAssemblyRunner
    {
        protected override async ValueTask<RunSummary> RunTestCollection(
            XunitTestAssemblyRunnerContext context, IXunitTestCollection collection, IReadOnlyCollection<IXunitTestCase> testCases)
        {
            var summary = new RunSummary();
            foreach (var test in testCases)
                if (Take(test))
                    summary.Aggregate(await base.RunTestCollection(context, collection, [test]));
            return summary;
        }
    }
}
