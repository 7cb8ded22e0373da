namespace Ashmere.Tests.Guild;

using Ashmere.Model.SupportCommands;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.Serializers;

public sealed class LeavingTests
{
    private static readonly DateTimeOffset s_week = new(2026, 12, 22, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Bo's time in Ada's guild ends, and his game notices it in one way or another.</summary>
    [Theory]
    [InlineData("He leaves")]
    [InlineData("He is shown out")]
    [InlineData("He was shown out while he was away")]
    [InlineData("He goes to another guild at once")]
    public void Whoever_is_no_member_any_more_gets_once_what_he_has_earned(string way)
    {
        using var town = new BackendTown(new GuildGame(), seed: way.Length) { Accidents = 20 };
        town.Clock.NowMs = s_week.ToUnixTimeMilliseconds();
        GuildPlayer ada = Join(1), bo = Join(2), cy = Join(3);
        Guid owls = ada.Found("Owls", isOpen: true), foxes = cy.Found("Foxes", isOpen: true);
        EnterOwls();
        PlayEvening(bo);
        var taken = bo.Board!.CurrentTasks.Find(task => !task.IsRewardTask)!;
        bo.Run(new ClaimQuestBoardTaskBatchCommand(bo.Model, [GuildPlayer.Name(bo.Board, taken, 0)]));
        ((BackendPlay)ada.Play).Backend.Send((byte)InboxMessageType.TrustedCommand, new JsonSerializer().SerializeWithType(
            new GiveItemsSupportCommand { Player = new ModelRef<PlayerModel>(ada.Model), Items = { ["GuildFeast"] = 1 } }));
        town.Settle();
        ada.Run(new GuildRewardConsumeItemCommand(ada.Model, "GuildFeast", [bo.Address]));
        town.Settle();

        if (way.Contains("shown out"))
        {
            ada.Run(new KickGuildMemberCommand(ada.Model, bo.Address, null, permanent: false));
            town.Settle();
            // The others go on before he hears of it.
            PlayEvening(ada);
        }

        bo.Run(way.Contains("away") ? new ForceLeaveGuildCommand(bo.Model, owls)
            : way.Contains("another") ? new JoinOpenGuildCommand(bo.Model, foxes)
            : new LeaveGuildCommand(bo.Model, null, GuildMemberRemovalReason.Voluntary));
        town.Settle();
        Assert.NotEqual(owls, bo.Model.GuildId);
        AssertPaid();

        // What the others do from now on isn't his, and coming back brings nothing again.
        PlayEvening(ada);
        EnterOwls();
        bo.Run(new LeaveGuildCommand(bo.Model, null, GuildMemberRemovalReason.Voluntary));
        town.Settle();
        AssertPaid();
        Assert.All([ada, bo, cy], player => Assert.Empty(player.Play.Errors));

        GuildPlayer Join(int number) => new GuildPlayer(town.Join(new Guid(number, 0, 0, new byte[8]))).Start();

        void EnterOwls()
        {
            bo.Run(new LoadGuildCommand(bo.Model, owls));
            bo.Run(new JoinOpenGuildCommand(bo.Model, owls));
            for (var i = 0; i < 6; i++)
            {
                town.Settle();
                ada.ActOnBoards();
                bo.ActOnBoards();
            }
        }

        void AssertPaid()
        {
            var bag = Assert.Single(bo.Model.AwardedRewards, reward => reward.Source == GachaSource.HandOverQuestBoard && reward.ID == "EventTokens");
            Assert.Equal(19 * 150, bag.GetItem("SoftCurrency")!.Amount);
            Assert.Equal((6, 1), (bo.BoardChestCount, bo.Model.AwardedRewards.Count(reward => reward.Source == GachaSource.GuildReward)));
        }
    }

    private static void PlayEvening(GuildPlayer player)
    {
        player.Run(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(player.Model), Amount = 1000 });
        player.Play.Settle();
    }
}
