namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SetTutorialGuildQuestStartedTimeSharedCommand : SharedCommand
{
    public long StartTime;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        // Only the tutorial's guild begins a week when a player says so.
        if (guild.IsTutorialGuild && guild.HasMember(context.SenderId))
            guild.GuildQuestStartedTime = StartTime;
    }
}
