namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class EditGuildSharedCommand : SharedCommand
{
    public List<Content.GuildRank> GuildRanks = [];
    public string? Name;
    public string? Description;
    public string? Tag;
    public int SymbolIcon1Id;
    public int SymbolIcon2Id;
    public int SymbolColor1Id;
    public int SymbolColor2Id;
    public bool OpenForAll;

    /// <summary>Whether the editor's game checked the texts.</summary>
    public bool ProfanityFilteringEnabled;

    public string? Language;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(EditGuildSharedCommand)) is not { } guild)
            return;
        if (IsAllowed(GuildRankAction.EditGuild))
        {
            Edit(
                ref guild.Name,
                string.IsNullOrEmpty(Name) ? NameGenerationHelpers.GenerateDefaultGroupName(context.SharedModelId) : Name,
                ref guild.NameProfanityStatus);
            Edit(ref guild.Description, Description ?? "", ref guild.DescriptionProfanityStatus);
            Edit(
                ref guild.Tag,
                string.IsNullOrEmpty(Tag) ? NameGenerationHelpers.GenerateDefaultGroupTag(context.SharedModelId) : Tag,
                ref guild.TagProfanityStatus);
            guild.SymbolIcon1Id = SymbolIcon1Id;
            guild.SymbolIcon2Id = SymbolIcon2Id;
            guild.SymbolColor1Id = SymbolColor1Id;
            guild.SymbolColor2Id = SymbolColor2Id;
        }

        if (IsAllowed(GuildRankAction.EditLanguage))
            guild.Language = string.IsNullOrEmpty(Language) ? GuildModel.DefaultLanguage : Language;
        if (IsAllowed(GuildRankAction.ToggleOpen))
            guild.OpenForAll = OpenForAll;
        guild.PublishDiscovery(context);

        bool IsAllowed(GuildRankAction action) => guild.IsEditActionAllowed(context.SenderId, action, GuildRanks);
    }

    private void Edit(ref string text, string newText, ref ProfanityStatus status)
    {
        if (ProfanityFilteringEnabled && text != newText)
            status = ProfanityStatus.Clean;
        text = newText;
    }
}
