/*
 * Reads the client's source as text and fails with a list of the names a room uses but may not
 * know. `Read` takes a file's room from its top folder and strips what `Silent` matches,
 * `Declaration` finds the room each type lives in, `Word` finds the names used, and `MayName`
 * judges them. The source must still lie where it was when the tests were compiled, because the
 * search starts from the path given by `Here`.
 */
namespace Ashmere.Client.Tests;

using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

/// <summary>Who may call whom in the client (docs/architecture.md). Read from the source, because rooms are folders and the compiler knows none.</summary>
public sealed partial class FloorsAndDoorsTests
{
    /// <summary>
    /// A new top folder must be entered in one of these three lists, or the check for unknown rooms
    /// fails.
    /// </summary>
    private static readonly string[] Guides = ["Flow", "Map", "Hud", "Story", "Developer"];
    private static readonly string[] Features = ["Boards", "Cards", "Combat", "Guild", "Missions", "Profile", "Quests", "Rewards", "Safehouses", "Shop", "Tournaments"];
    private static readonly string[] Ground = ["Ui", "Assets", "Device", "Location", "Player", "Services", "Streets"];

    /// <summary>What the ground rings so that the guides hear of something.</summary>
    private static readonly string[] Bells = ["StateManager", "ErrorState", "ClientStatus", "StoryManager", "GameEvent", "MapHUD", "DebugMenuInput"];

    private sealed record Source(string Room, bool IsDoor, string Name, string Text);

    [Fact]
    public void The_ground_knows_no_feature_and_features_meet_at_their_doors()
    {
        var root = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, "../../src/Ashmere.Client"));
        var sources = Directory.EnumerateFiles(root, "*.cs", SearchOption.AllDirectories).Select(file => Read(root, file))
            .Where(source => source.Room is not ("obj" or "bin")).ToList();
        Assert.Empty(sources.Select(source => source.Room).Except([.. Guides, .. Features, .. Ground, ""]));

        // A name that stands in two rooms can't tell which one is meant.
        var homes = sources.SelectMany(source => Declaration().Matches(source.Text).Select(match => (Name: match.Groups[1].Value, Source: source)))
            .GroupBy(type => type.Name).Where(type => type.Select(place => place.Source.Room).Distinct().Count() == 1)
            .ToDictionary(type => type.Key, type => (type.First().Source.Room, IsDoor: type.Any(place => place.Source.IsDoor)));

        // Names without a single home are passed over, and a name is reported once per file
        // however often it occurs.
        var wrong = from source in sources
                    from name in Word().Matches(source.Text).Select(match => match.Value).Distinct()
                    where homes.TryGetValue(name, out var home) && !MayName(source.Room, name, home.Room, home.IsDoor)
                    select $"{source.Name} names {name} of {homes[name].Room}";
        Assert.True(!wrong.Any(), string.Join('\n', wrong));
    }

    /// <summary>
    /// Guides and files outside any room may name everything, and everybody may name the ground.
    /// The ground itself may name only the bells beyond that. A feature may also name guides and
    /// the doors of other features: Shop may use a type from Cards/A.cs, but not one from
    /// Cards/Parts/B.cs.
    /// </summary>
    private static bool MayName(string room, string name, string home, bool isDoor)
        => room == home || room == "" || Guides.Contains(room) || Ground.Contains(home)
            || (Ground.Contains(room) ? Bells.Contains(name) : Guides.Contains(home) || isDoor);

    private static Source Read(string root, string file)
    {
        // Two parts, as in Cards/A.cs, make a door; deeper files aren't doors, and a file directly
        // in the root has an empty room.
        var way = Path.GetRelativePath(root, file).Split(Path.DirectorySeparatorChar);
        return new(way.Length > 1 ? way[0] : "", way.Length == 2, Path.GetFileName(file), Silent().Replace(File.ReadAllText(file), ""));
    }

    private static string Here([CallerFilePath] string path = "") => path;

    /// <summary>
    /// Comments, strings, usings, namespaces and numbered enum members contain words that would
    /// look like uses of a type.
    /// </summary>
    [GeneratedRegex("""//.*|"(\\.|[^"\\\n])*"|^\s*(global )?using .*|^\s+\w+ = \d+,|^namespace .*""", RegexOptions.Multiline)]
    private static partial Regex Silent();

    /// <summary>
    /// Matches only at the start of a line, so nested types are left out. The lookahead makes
    /// `record struct X` yield X and not `struct`.
    /// </summary>
    [GeneratedRegex(@"^(?:public|internal).*?\b(?:class|struct|record|interface|enum|delegate \S+)\s+(?!struct|class)(\w+)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <summary>
    /// A name after a dot is skipped, so in `A.B` a member called like a type isn't taken for it.
    /// </summary>
    [GeneratedRegex(@"(?<![\w.])[A-Z]\w+")]
    private static partial Regex Word();
}
