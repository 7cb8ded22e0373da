namespace Ashmere.States;

using Korvane.Sdk.Core;

/// <summary>What the session does when the player's guild changes.</summary>
public sealed partial class GlobalState
{
    private void CreateGuildController()
    {
        GuildController = new GuildController(Pipeline, InboxController, PlayerInfoController!);
        DebugMenuHelper.Offer(GuildController);
        GuildController.RegisterServices(LocationService);
        GuildController.Init();
        GuildController.GuildStateChanged += OnGuildStateChanged;
        FrameRoutineRunner.Instance.StartRoutine(InboxController.CoProcessJoinRequestResponses(GuildController));
        LocationService.OnLocationChanged += GuildController.OnLocationChanged;
    }

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        if (state is not (GuildState.None or GuildState.Normal))
            return;
        // Others see on the player's card where he belongs.
        PlayerInfoController!.UpdatePlayerInfo(null, null, null, null);
        if (state == GuildState.None || controller.Guild is not { } guild)
            return;
        if (guild.IsTutorialGuild)
            PlayerInfoController.UpdateTutorialMembersToPlayerInfoCache(controller.GuildId);
        else if (guild.HasMember(Pipeline.PublicId) && !controller.HandleInactives(PlayerInfoController))
            controller.UpdateDiscoverableValue(PlayerInfoController);
    }
}
