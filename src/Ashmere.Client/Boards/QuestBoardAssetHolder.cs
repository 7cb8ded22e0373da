namespace Ashmere.GuildQuest;

using Korvane.Sdk.Core;

/// <summary>The art of the guilds' boards: what tasks and tiers look like. The first entry that fits is the one.</summary>
public sealed class QuestBoardAssetHolder : AssetHolder<QuestBoardAssetHolder>
{
    /// <summary>Ends the name of a downloaded emblem's border.</summary>
    public const string BorderIdentifier = "_Border";

    /// <summary>By quest hook; those of empty chests by the chest.</summary>
    public List<TaskIcon> TaskIcons { get; set; } = [];

    public List<TierEmblem> TierEmblems { get; set; } = [];

    public Sprite? GetTaskIcon(string id) => TaskIcons.Find(icon => icon.Id == id)?.ImageName;

    public TierEmblem? GetTierEmblem(string embledId) => TierEmblems.Find(emblem => emblem.Id == embledId);

    /// <summary>A published emblem goes before the one that came with the game.</summary>
    public Sprite? GetTierEmblemSprite(QuestBoardTierStack_Stack? stack) =>
        stack?.EmblemIdForStack is { } id ? GetDownloadedTierEmblem(id) ?? GetTierEmblem(id)?.Sprite : null;

    public Sprite? GetTierEmblemBorder(QuestBoardTierStack_Stack? stack) =>
        stack?.EmblemIdForStack is { } id ? GetDownloadedTierEmblem(id + BorderIdentifier) ?? GetTierEmblem(id)?.Border : null;

    /// <summary>Null until it has arrived.</summary>
    public Sprite? GetDownloadedTierEmblem(string embledId) =>
        SpriteDefinitions.Instance.GetData(embledId, SpriteCategory.Downloaded) is { } data ? data.DownloadedIcon?.Icon ?? data.SmallDownloadedIcon?.Icon : null;

    // Drawn when somebody first looks at them.
    public sealed record TaskIcon(string Id, Func<Sprite> Draw)
    {
        public Sprite ImageName => field ??= Draw();
    }

    public sealed record TierEmblem(string Id, Func<Sprite> Draw, Sprite? Border = null)
    {
        public Sprite Sprite => field ??= Draw();
    }
}
