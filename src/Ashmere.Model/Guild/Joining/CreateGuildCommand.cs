namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Founds a guild. The founder leads it, and then joins it like anybody else.</summary>
public sealed class CreateGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string? Name;
    public string? Description;
    public string? Tag;
    public int SymbolIcon1Id;
    public int SymbolIcon2Id;
    public int SymbolColor1Id;
    public int SymbolColor2Id;
    public bool CreateAsOpenForEveryone;
    public double Longitude;
    public double Latitude;
    public string? Language;

    public CreateGuildCommand() { }

    public CreateGuildCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        if (!SocialHelpers.AreGuildsEnabled(Player.Ref, context.GetGed()))
            return;
        var guild = new GuildModel
        {
            Name = string.IsNullOrEmpty(Name) ? NameGenerationHelpers.GenerateDefaultGroupName(context.PublicId) : Name,
            Tag = string.IsNullOrEmpty(Tag) ? NameGenerationHelpers.GenerateDefaultGroupTag(context.PublicId) : Tag,
            Description = Description ?? "",
            SymbolIcon1Id = SymbolIcon1Id,
            SymbolIcon2Id = SymbolIcon2Id,
            SymbolColor1Id = SymbolColor1Id,
            SymbolColor2Id = SymbolColor2Id,
            OpenForAll = CreateAsOpenForEveryone,
            Longitude = Longitude,
            Latitude = Latitude,
            GuildQuestPreviousCompletedBoardTimeStamp = context.Time,
            NameProfanityStatus = ProfanityStatus.Clean,
            TagProfanityStatus = ProfanityStatus.Clean,
            DescriptionProfanityStatus = ProfanityStatus.Clean,
            Language = string.IsNullOrEmpty(Language) ? GuildModel.DefaultLanguage : Language,
        };
        guild.AddMember(context.PublicId, GuildRank.Leader, context.Time);
        context.CreateSharedModel(guild);
    }
}
