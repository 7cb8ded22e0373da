namespace Ashmere.Model.Tests;

using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Ashmere.Model.Migrations;
using Ashmere.Model.Support;

/// <summary>
/// Client and backend run the same rules and must get the same model, bit by bit. These tests read the compiled model
/// and name what could make two machines differ.
/// </summary>
public sealed partial class ModelRulesTests
{
    private const string Clock = "System.DateTimeOffset.get_UtcNow";

    private static readonly Assembly s_model = typeof(PlayerModel).Assembly;

    /// <summary>
    /// Nothing saved depends on these: tiles are drawn from the first two, chances are shown with the third, and the last is
    /// in every method with `yield return`.
    /// </summary>
    private static readonly string[] s_harmlessCalls = ["System.Double.Atan", "System.Double.Sinh", "System.Math.Pow", "System.Environment.get_CurrentManagedThreadId"];

    /// <summary>Places on earth, what tools know of them, and numbers that only the backend's search reads.</summary>
    private static readonly string[] s_floatingPointMembers =
    [
        "BaitModel.Latitude", "BaitModel.Longitude", "BuildBaitToRegionCommand.Latitude",
        "BuildBaitToRegionCommand.Longitude", "BuildRallyFlagForGuildCommand.Latitude",
        "BuildRallyFlagForGuildCommand.Longitude", "BuildSafehouseToRegionCommand.Latitude",
        "BuildSafehouseToRegionCommand.Longitude", "CreateGuildCommand.Latitude", "CreateGuildCommand.Longitude",
        "GeoCoordinates.Latitude", "GeoCoordinates.Longitude", "GuildDiscovery.DiscoverableValue",
        "GuildDiscovery.MedianMemberLevel", "GuildModel.Latitude", "GuildModel.Longitude",
        "MissionPoint.CustomSpawnAngle", "MissionPoint.CustomSpawnRange", "MissionPoint.Score",
        "MissionPoint.TypeEvaluationScore", "MissionTypeScore.PreferredPercentage", "MissionTypeScore.Score",
        "PointData.x", "PointData.y", "RallyFlagModel.Latitude", "RallyFlagModel.Longitude", "Region.AreaInKm2",
        "SafehouseModel.Latitude", "SafehouseModel.Longitude",
    ];

    [Fact]
    public void Rules_know_no_clock_no_chance_and_no_machine()
    {
        using var file = new PEReader(File.OpenRead(s_model.Location));
        var reader = file.GetMetadataReader();
        var calls = from handle in reader.MemberReferences
                    let member = reader.GetMemberReference(handle)
                    where member.Parent.Kind == HandleKind.TypeReference
                    let type = reader.GetTypeReference((TypeReferenceHandle)member.Parent)
                    select $"{reader.GetString(type.Namespace)}.{reader.GetString(type.Name)}.{reader.GetString(member.Name)}";

        Assert.Empty(calls.Distinct().Where(call => ForbiddenCall().IsMatch(call)).Except([.. s_harmlessCalls, Clock]));
    }

    /// <summary>What runs outside commands runs on one machine only.</summary>
    [Fact]
    public void Only_what_runs_outside_commands_reads_the_clock()
    {
        using var file = new PEReader(File.OpenRead(s_model.Location));
        var reader = file.GetMetadataReader();
        var clock = reader.MemberReferences.Single(handle => reader.GetString(reader.GetMemberReference(handle).Name) == "get_UtcNow");
        byte[] call = [(byte)ILOpCode.Call, .. BitConverter.GetBytes(MetadataTokens.GetToken(clock))];
        var callers = from handle in reader.MethodDefinitions
                      let method = reader.GetMethodDefinition(handle)
                      where method.RelativeVirtualAddress != 0
                      where file.GetMethodBody(method.RelativeVirtualAddress).GetILBytes().AsSpan().IndexOf(call) >= 0
                      select reader.GetString(reader.GetTypeDefinition(method.GetDeclaringType()).Name);

        Assert.Equal([nameof(PlayerModel_2_1_0_to_5_0_0), nameof(SupportViews)], callers.Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Saved_numbers_are_whole_or_fixed_point()
    {
        var members = from type in s_model.GetTypes()
                      where !type.Name.Contains('<') // What the compiler makes of lambdas.
                      from member in type.GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                      let memberType = (member as FieldInfo)?.FieldType ?? (member as PropertyInfo)?.PropertyType
                      where memberType == typeof(float) || memberType == typeof(double)
                      select $"{type.Name}.{member.Name}";

        Assert.Equal(s_floatingPointMembers, members.Order(StringComparer.Ordinal));
    }

    [GeneratedRegex("""
        ^Korvane\.Sdk\.Math\.RandomModel\. # The game draws from its own stream of that name.
        | ^System\.(
            Random\. | HashCode\. | Environment\. | TimeZoneInfo\. | Diagnostics\.Stopwatch\.
            | IO\.(File|Directory)\w*\. | Threading\.(Thread|Timer|Monitor|Lock|Tasks)
            | Guid\.(NewGuid|CreateVersion7)$ | DateTime(Offset)?\.(get_(Now|UtcNow|Today)|ToLocalTime)$
            | (Math|MathF|Double|Single)\.(A?(Sin|Cos|Tan)(h|2|Pi)?|SinCos|Exp\w*|Log\w*|Pow|Cbrt|Hypot|RootN)$
        )
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex ForbiddenCall();
}
