namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Founds the guild of the tutorial, with scripted members, for this player alone.</summary>
public sealed class CreateTutorialGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public CreateTutorialGuildCommand() { }

    public CreateTutorialGuildCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreGuildsEnabled(player, ged))
            return;
        if (!player.StoryProgress.HasOngoingTutorial())
            throw new InvalidOperationException("Trying to create tutorial guild while not in tutorial");
        var details = ged.All<TutorialGuildDetails>()[0];
        var guild = new GuildModel
        {
            Name = details.Name,
            Description = details.Description,
            NameProfanityStatus = ProfanityStatus.Clean,
            TagProfanityStatus = ProfanityStatus.Clean,
            DescriptionProfanityStatus = ProfanityStatus.Clean,
            SymbolIcon1Id = details.SymbolIcon1Id,
            SymbolIcon2Id = details.SymbolIcon2Id,
            SymbolColor1Id = details.SymbolColor1Id,
            SymbolColor2Id = details.SymbolColor2Id,
            IsTutorialGuild = true,
            GuildQuestPreviousCompletedBoardTimeStamp = context.Time,
            GuildQuestTierLevel = details.ActiveTutorialBoardTier,
        };
        foreach (var member in ged.All<TutorialGuildMembers>())
            guild.AddMember(Guid.Parse(member.PlayerId), Enum.Parse<GuildRank>(member.MemberRank), context.Time);
        guild.AddMember(context.PublicId, GuildRank.Member, context.Time);
        player.CurrentGuildJoinTimestamp = context.Time;
        context.CreateSharedModel(guild);
    }
}
