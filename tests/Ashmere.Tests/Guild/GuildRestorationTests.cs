namespace Ashmere.Tests.Guild;

public sealed class GuildRestorationTests
{
    [Fact]
    public void Support_takes_a_player_out_of_his_guild_and_no_silent_guild_keeps_him_waiting()
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo");
        ada.Guilds.CreateNewGuild("Owls", "", "OWL", 0, 0, 0, 0, isOpenForEveryone: true);
        ada.Settle();
        var owls = ada.Guilds.GuildId;
        bo.Guilds.JoinGuild(bo.Discover(owls)!);
        bo.Settle();

        bo.Model.ForceLeaveGuildId = owls;
        Obey(2);
        Assert.Equal((GuildState.None, Guid.Empty), (bo.Guilds.GuildState, bo.Model.GuildId));
        Assert.False(ada.Guilds.Guild!.HasMember(bo.Id));

        // The backend doesn't know of this wish and sends nothing.
        bo.Model.GuildIdToRestore = owls;
        Obey(12);
        Assert.Equal((Guid.Empty, owls), (bo.Model.GuildId, bo.Model.GuildIdToRestore));

        void Obey(int seconds)
        {
            var routine = town.World.Routines.Start(null, new GuildRestoration(bo.Guilds, bo.Play.Pipeline, bo.Model).Run());
            for (var i = 0; i < seconds; i += 2)
                bo.Settle();
            Assert.True(routine.Done);
        }
    }
}
