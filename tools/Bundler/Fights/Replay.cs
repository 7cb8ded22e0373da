namespace Bundler.Fights;

using System.Collections;
using System.Globalization;
using System.Reflection;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Writes down the commands of a fight, and runs them again in another process. If the two ever differ, so would client
/// and backend.
/// </summary>
internal static class Replay
{
    /// <summary>Plays the fight. A line for each command: its time, itself, and the fight after it.</summary>
    public static List<(long Time, byte[] Command, string State)> Record(Ged ged, FightSetup setup, int seed)
    {
        var session = setup.CreateSession(ged, seed);
        var record = new List<(long, byte[], string)>();
        session.CommandExecuted += command => record.Add((session.Time, command, Describe(session.Player.Combat)));
        setup.Play(session, seed);
        return record;
    }

    /// <summary>
    /// Reads the mission's type, the player's level and a seed, then times and commands, line by line. Answers each command
    /// with the fight after it.
    /// </summary>
    public static void Run(Ged ged, TextReader input, TextWriter output)
    {
        if (input.ReadLine()?.Split(' ') is not [var type, var level, var seed])
            return;
        var setup = new FightSetup(
            Enum.Parse<MissionType>(type), int.Parse(level, CultureInfo.InvariantCulture), Skill.Good);
        var session = setup.CreateSession(ged, int.Parse(seed, CultureInfo.InvariantCulture));
        while (input.ReadLine()?.Split(' ') is [var time, var command])
        {
            session.Time = long.Parse(time, CultureInfo.InvariantCulture);
            session.UpdateHerds();
            session.Run(Convert.FromBase64String(command));
            output.WriteLine(Describe(session.Player.Combat));
        }
    }

    /// <summary>All that is in the fight, with those in it written out once and named by their ids from then on.</summary>
    private static string Describe(object? value, int depth = 0) => value switch
    {
        null => "-",
        string text => text,
        ModelRef reference => $"#{reference.RefId}",
        IModel model when depth > 2 => $"#{model.RefId}",
        IEnumerable list => $"[{string.Join(' ', list.Cast<object>().Select(item => Describe(item, depth + 1)))}]",
        FixedPoint number => number.Value.ToString(CultureInfo.InvariantCulture),
        FixedVec2 vector => $"({vector.X.Value} {vector.Y.Value})",
        _ when value.GetType() is { IsPrimitive: true } or { IsEnum: true } => $"{value}",
        _ => $"{{{string.Join(' ', GetValues(value).Select(member => $"{member.Name}={Describe(member.Value, depth + 1)}"))}}}",
    };

    private static IEnumerable<(string Name, object? Value)> GetValues(object value) =>
        value.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance)
            .Where(member => member is FieldInfo or PropertyInfo { CanWrite: true })
            .Select(member => (member.Name, member is FieldInfo field ? field.GetValue(value) : ((PropertyInfo)member).GetValue(value)));
}
