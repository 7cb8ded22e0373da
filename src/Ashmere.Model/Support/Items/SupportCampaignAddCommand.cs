namespace Ashmere.Model.SupportCommands;

using System.Globalization;
using System.Text.RegularExpressions;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Sends the player a message with gifts.</summary>
public sealed partial class SupportCampaignAddCommand : PlayerSupportCommand
{
    public string Title = null!;
    public string Message = null!;

    /// <summary>Ids and amounts in turn, separated by commas.</summary>
    public string? Items;

    public override void Execute(ModelCommandContext context)
    {
        var log = context.VexoContext.LoggingService;
        if (string.IsNullOrWhiteSpace(Title))
            log.Error(() => "Title is empty!");
        else if (string.IsNullOrWhiteSpace(Message))
            log.Error(() => "Message is empty!");
        else if (ReadItems(context.GetGed(), log) is { } items)
            Player.Ref.SupportCampaigns.Add(new SupportCampaign(Id, Title.Trim(), Message.Trim(), items));
    }

    /// <summary>Null when one of them can't be given.</summary>
    private OrderedDictionary<string, int>? ReadItems(Ged ged, ILoggingService log)
    {
        var items = new OrderedDictionary<string, int>();
        foreach (Match match in ItemPattern().Matches(Items ?? ""))
        {
            var (id, text) = (match.Groups[1].Value, match.Groups[2].Value);
            if (ged.Find<Item>(id) == null)
            {
                log.Error(() => $"Item {id} does not exist!");
                return null;
            }

            if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount))
            {
                log.Error(() => $"Item {id} amount {text} could not be converted!");
                return null;
            }

            if (amount == 0)
                continue;
            var sum = (long)items.GetValueOrDefault(id) + amount;
            if (sum > int.MaxValue)
            {
                log.Error(() => $"Item {id} amount {sum} overflow!");
                return null;
            }

            items[id] = (int)sum;
        }

        return items;
    }

    [GeneratedRegex(@"[,\s]*(\S+?)\s*,\s*(\d+)")]
    private static partial Regex ItemPattern();
}
