/*
 * Supplies a guild quest for the previews of the quest popups. GetController hands out the
 * session's own controller if that has a quest, and otherwise builds one round a new player and
 * the board from CreateBoard. Open starts the main quest popup with it, while other designs call
 * GetController from their own previews.
 */
namespace Ashmere.Content.Screens;

using Ashmere.GuildQuest;
using Ashmere.Model;
using Ashmere.States;
using Ashmere.StoryEngine;

/// <summary>A guild in the middle of its week. Whoever has a board of his own sees that.</summary>
internal static class BoardPreview
{
    private const int Tier = 4, Index = 1;

    /// <summary>How much of each square is done, in percent; 100 is collected, and 101 waits.</summary>
    private static readonly int[] s_done = [58, 100, 100, 55, 0, 100, 100, 0, 101, 100, 0, 40, 100, 26, 63, 60, 100, 100, 0, 101, 40, 0, 100, 42, 34];

    public static void Open(QuestPopup popup)
    {
        if (StoryManager.Instance.GlobalState is not { } session)
            return;
        var controller = GetController(session);
        // Its introduction would cover the board.
        World.Current.Use<Preferences>().Set(QuestPopup.IntroducedSeasonKey, controller.GuildQuest!.SeasonId!);
        popup.Initialize(controller, session.PlayerInfoController!, session.GuildController, session.PlayerController);
    }

    public static GuildQuestController GetController(GlobalState session)
    {
        if (session.GuildQuestController.GuildQuest != null)
            return session.GuildQuestController;
        // The new controller is not stored in the session here, so each call without a quest
        // builds another board.
        var player = new PlayerModel { Level = 17 };
        var controller = new GuildQuestController(player, session.Pipeline, session.GuildController);
        player.GuildId = Guid.NewGuid();
        session.PlayerInfoController!.UpdateTutorialMembersToPlayerInfoCache(Guid.Empty);
        controller.GuildQuest = CreateBoard(session);
        return controller;
    }

    private static QuestBoardModel CreateBoard(GlobalState session)
    {
        var ged = Ged.Instance;
        var now = session.Pipeline.Time;
        var self = session.Pipeline.PublicId;
        var board = QuestBoardModel.CreateCompetitionBoard(Tier, Tier, QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, now, false)!, ged);
        board.BoardIndex = Index;
        board.AddParticipant(self);
        foreach (var member in ged.All<TutorialGuildMembers>())
            board.AddParticipant(Guid.Parse(member.PlayerId));
        // The preview stands on board 1, so board 0 has to look finished: collected by every
        // participant here, and each task complete in the loop below.
        foreach (var participant in board.Participants)
            participant.BoardProgress[0].IsBoardCollected = true;
        // The position of a task picks its entry in s_done, which has 25. Reward tasks leave the
        // loop before theirs is read.
        for (var i = 0; i < board.CurrentTasks.Count; i++)
        {
            var task = board.CurrentTasks[i];
            task.BecameCompleteTimes![0] = now;
            if (task.IsRewardTask)
                continue;
            // With 20 asked and 55 percent at i = 3, done is 11 and own is 11 / 6 = 1, so another
            // member gets the other 10. The cap turns 101 into 100, so no task exceeds its count.
            int count = task.TaskDefinition.Board[Index].Count, done = count * int.Min(s_done[i], 100) / 100, own = task.IsSoloTask ? done : done / (3 + i % 4);
            foreach (var index in (ReadOnlySpan<int>)[Index, Index + 1])
            {
                board.Participants[0].BoardProgress[index].progress[task.Id] = own;
                // The remainder spreads the rest over everybody but the first participant, so the
                // board needs at least two.
                board.Participants[1 + i % (board.Participants.Count - 1)].BoardProgress[index].progress[task.Id] = done - own;
            }

            if (s_done[i] >= 100)
                task.BecameCompleteTimes[Index] = now;
            // Only an exact 100 is collected; 101 has its completion time from above and stays
            // uncollected.
            if (s_done[i] == 100)
                board.SetCollected(self, task, Index);
        }

        return board;
    }
}
