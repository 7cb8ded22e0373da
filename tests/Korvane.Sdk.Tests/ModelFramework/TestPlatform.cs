/*
 * Every proxy made by Create passes its calls to Answer, which records them and looks for a
 * prepared answer. Proxies made from one platform share its lists, so a test can check the order
 * of calls across services.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using System.Buffers.Binary;
using System.Reflection;
using System.Text;
using Vexo.Sdk;

/// <summary>
/// Stands in for every service of the platform. It writes down the calls as text, payloads by the type that they hold,
/// and gives the answers that a test has set under "Service.Member".
/// </summary>
public sealed class TestPlatform
{
    public TestPlatform() => Context = Create<ICommandExecutionContext2>();

    public ICommandExecutionContext2 Context { get; }

    public List<string> Calls { get; } = [];

    public List<AnalyticsEvent> Events { get; } = [];

    public Dictionary<string, object> Answers { get; } = [];

    public long Time { set => Answers["CommandExecutionContext2.Time"] = value; }

    public long Sequence { set => Answers["CommandExecutionContext2.Sequence"] = value; }

    public T Create<T>()
        where T : class => (T)Create(typeof(T));

    private object Create(Type service)
    {
        var proxy = DispatchProxy.Create(service, typeof(Recorder));
        ((Recorder)proxy).Platform = this;
        return proxy;
    }

    private object? Answer(MethodInfo method, object?[] arguments)
    {
        var name = method.DeclaringType!.Name[1..] + "." + method.Name.Replace("get_", "");
        // Analytics events are kept as objects in their own list, and property reads are not
        // recorded at all, so neither disturbs the comparison of calls.
        if (arguments is [AnalyticsEvent analyticsEvent])
            Events.Add(analyticsEvent);
        else if (!method.IsSpecialName)
            Calls.Add($"{name}({string.Join(", ", arguments.Select(Text))})");

        // The call is already written down, so a prepared exception still leaves a trace.
        if (Answers.TryGetValue(name, out var answer))
            return answer is Exception error ? throw error : answer;
        // Stored as an answer, so that repeated calls return the same service.
        if (method.ReturnType.IsInterface)
            return Answers[name] = Create(method.ReturnType);
        return method.ReturnType.IsValueType && method.ReturnType != typeof(void)
            ? Activator.CreateInstance(method.ReturnType)
            : null;
    }

    /// <summary>
    /// Lazy log messages are evaluated here. A payload that starts with a nonzero byte is read as a
    /// four-byte length and a type name, and cut to the last part of that name; other byte arrays
    /// get no such treatment.
    /// </summary>
    private static string Text(object? argument) =>
        argument switch
        {
            Func<string> message => message(),
            byte[] payload when payload[0] != 0 => Encoding.UTF8.GetString(payload, 4, BinaryPrimitives.ReadInt32LittleEndian(payload)).Split('+', '.')[^1],
            _ => argument?.ToString() ?? "null",
        };

    /// <summary>
    /// Not sealed, because DispatchProxy derives the proxy class from it.
    /// </summary>
    public class Recorder : DispatchProxy
    {
        public TestPlatform Platform { get; set; } = null!;

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
            Platform.Answer(targetMethod!, args ?? []);
    }
}
