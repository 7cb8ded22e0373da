namespace Benchmarks.GameData;

using System.Reflection;
using System.Runtime.CompilerServices;
using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;
using BenchmarkDotNet.Attributes;
using Benchmarks.ModelFramework;
using Bundler;
using Bundler.Source;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

/// <summary>The game's own data, read from its bundles and, for comparison, by the JSON library.</summary>
[Config(typeof(ComparisonConfig))]
public class ReadingBenchmarks
{
    private static readonly string[] s_parts = ["Main", "Shop", "Quests", "Tutorial"];
    private static readonly JsonSerializerSettings s_settings = new() { ContractResolver = new RowsOnly() };

    private byte[][] _bundles = [];
    private string _json = "";

    [GlobalSetup]
    public void Compile()
    {
        var problems = new Problems();
        var files = new ContentCompiler(problems, "", "", default).Compile(FindContent());
        if (problems.Any)
            throw new InvalidOperationException(problems.ToString());
        _bundles = [.. s_parts.Select(part => files[$"BinaryMultipartGameData{part}"])];
        _json = JsonConvert.SerializeObject(Bundles(), s_settings);
    }

    [Benchmark]
    public Ged Bundles()
    {
        var reader = new FlatBuffersDeserializer();
        foreach (var bundle in _bundles)
            reader.WithPayload(bundle, "");
        return reader.Deserialize<Ged>();
    }

    [Benchmark(Baseline = true)]
    public Ged? Json() => JsonConvert.DeserializeObject<Ged>(_json, s_settings);

    private static string FindContent([CallerFilePath] string thisFile = "") =>
        Path.Combine(Path.GetDirectoryName(thisFile)!, "../../../content");

    /// <summary>
    /// Leaves out the members that refer to a row of another table. JSON would have to repeat the row or to look it up; the
    /// comparison spares it both.
    /// </summary>
    private sealed class RowsOnly : DefaultContractResolver
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            property.Ignored = property.PropertyType!.IsAssignableTo(typeof(IGedItem))
                || member.Name is nameof(Ged.StorylineLookup) or nameof(Ged.TournamentLookup);
            return property;
        }
    }
}
