namespace Ashmere.Model.Migrations;

using System.Globalization;
using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Checkpoints count how often they were passed.</summary>
public sealed class PlayerModel_0_10_0_to_0_11_0() : PlayerMigration("0.11.0", "0.10.0")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (Get<JObject>(player, "StoryProgress") is not { } story || Get<JObject>(story, "Checkpoints") is not { } old)
            return false;
        var counts = new JObject();
        foreach (var (name, value) in old)
            counts[name] = ToCount(ReadText(value));
        if (counts["FirstTimeLocation"] is { } location)
            counts["FirstTimeAvatar"] = location;
        story["Checkpoints"] = counts;
        return true;
    }

    private static int ToCount(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var count) ? count
        : text.Equals("true", StringComparison.OrdinalIgnoreCase) ? 1 : 0;
}
