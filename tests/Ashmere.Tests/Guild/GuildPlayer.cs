using Ashmere.Model;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Tests.Guild;

/// <summary>Does for one player what the game does by itself: it notices answers, kicks and bans, and acts on them.</summary>
internal sealed class GuildPlayer(IPlay play)
{
    public IPlay Play { get; } = play;

    public Guid Id => Play.Pipeline.PublicId;

    public PlayerModel Model => (PlayerModel)Play.Model;

    public GuildModel? Guild => Play.SharedModels.GetValueOrDefault(Model.GuildId) as GuildModel;

    public InboxModel? Inbox => Play.SharedModels.GetValueOrDefault(Model.InboxId) as InboxModel;

    public PlayerInbox Address => new(Id, Model.InboxId);

    public void Run(IModelCommand command) => Play.Pipeline.ExecuteCommand(command);

    /// <summary>The first minutes of a player, or of a session.</summary>
    public GuildPlayer Start()
    {
        if (Model.Level == 0)
            Run(new SetupNewPlayerCommand(Model, new PlayerInfoDiscovery { PlayerName = "Ada" }, "FI", 1));
        Run(new LoadInboxCommand(Model));
        Play.Settle();
        if (Model.InboxId == Guid.Empty)
            Run(new SetInboxCommand(Model, Play.SharedModels.First(entry => entry.Value is InboxModel inbox && inbox.OwnerId == Id).Key));
        if (Model.GuildId != Guid.Empty)
            Run(new LoadGuildCommand(Model, Model.GuildId));
        Play.Settle();
        return this;
    }

    /// <summary>The guild that the player has just founded, and joins at once.</summary>
    public Guid Found(string name, bool isOpen)
    {
        Run(new CreateGuildCommand(Model) { Name = name, CreateAsOpenForEveryone = isOpen });
        Play.Settle();
        var guildId = Play.SharedModels.Last(entry => entry.Value is GuildModel).Key;
        Run(new JoinOpenGuildCommand(Model, guildId));
        Play.Settle();
        return guildId;
    }

    public void Act()
    {
        if (Inbox is not { } inbox)
            return;
        if (inbox.GuildKicks.Count > 0 || inbox.Inactivity.IsValid)
            Run(new ConsumeGuildKicksCommand(Model, inbox.GuildKicks));
        if (inbox.GuildUnbans.Count > 0)
            Run(new ConsumeGuildUnbansCommand(Model, inbox.GuildUnbans));
        foreach (var response in inbox.GuildResponses.Where(response => !response.Processed))
        {
            if (response.Accepted && Model.GuildId == Guid.Empty)
            {
                Run(new LoadGuildCommand(Model, response.GuildId));
                Run(new JoinOpenGuildCommand(Model, response.GuildId));
            }
            Run(new ProcessGuildResponseCommand(Model, response.GuildId));
        }

        if (Guild is { } guild && !guild.HasMember(Id))
            Run(new LeaveGuildCommand(Model, null, GuildMemberRemovalReason.KickRequest));
    }
}
