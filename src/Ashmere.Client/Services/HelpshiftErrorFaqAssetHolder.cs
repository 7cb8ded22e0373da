namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;

/// <summary>The help pages of all errors. It outlives the game data, because errors may end it.</summary>
public sealed class HelpshiftErrorFaqAssetHolder : AssetHolder<HelpshiftErrorFaqAssetHolder>
{
    public List<HelpshiftErrorFAQ> ErrorFaqs { get; private set; } = [];

    public void Init(Ged ged) => ErrorFaqs = ged.All<Model.Content.HelpshiftErrorFAQ>().Select(row => new HelpshiftErrorFAQ
    {
        Active = row.Active,
        Id = row.Id,
        HideHelpshiftButton = row.HideHelpshiftButton,
        HelpshiftFaqId = row.HelpshiftFaqId,
        HelpshiftFaqIdIOS = row.HelpshiftFaqIdIOS,
        HelpshiftFaqIdAndroid = row.HelpshiftFaqIdAndroid,
        HelpshiftTag = [.. (row.HelpshiftTag ?? "").Trim().Split(' ')],
    }).ToList();
}
