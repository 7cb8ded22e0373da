namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Changes what the guild says of itself.</summary>
public sealed class EditGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string? Name;
    public string? Description;
    public string? Tag;
    public int SymbolIcon1Id;
    public int SymbolIcon2Id;
    public int SymbolColor1Id;
    public int SymbolColor2Id;
    public bool OpenForAll;
    public string? Language;

    public EditGuildCommand() { }

    public EditGuildCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreGuildsEnabled(player, ged))
            return;
        context.PublishCommand(player.GuildId, new EditGuildSharedCommand
        {
            GuildRanks = ged.GuildRank!,
            Name = Name,
            Description = Description,
            Tag = Tag,
            SymbolIcon1Id = SymbolIcon1Id,
            SymbolIcon2Id = SymbolIcon2Id,
            SymbolColor1Id = SymbolColor1Id,
            SymbolColor2Id = SymbolColor2Id,
            OpenForAll = OpenForAll,
            ProfanityFilteringEnabled = FeatureUnlock.IsEnabled(player, ged, Content.GameFeature.ProfanityFiltering),
            Language = Language,
            Player = Player,
        });
    }
}
