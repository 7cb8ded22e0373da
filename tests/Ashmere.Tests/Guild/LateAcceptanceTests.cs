namespace Ashmere.Tests.Guild;

public sealed class LateAcceptanceTests
{
    /// <summary>An officer lets him in at the very moment in which he goes elsewhere.</summary>
    [Theory]
    [InlineData("his own")]
    [InlineData("an open one")]
    [InlineData("a full one")]
    public void Whoever_goes_elsewhere_before_he_hears_the_answer_belongs_to_one_guild(string elsewhere)
    {
        using var town = GuildClient.Found();
        GuildClient ada = new(town, 1, "Ada"), bo = new(town, 2, "Bo"), cy = new(town, 3, "Cy");
        ada.Guilds.CreateNewGuild("Night owls", "Hoo", "OWL", 1, 2, 3, 4, isOpenForEveryone: false);
        bo.Guilds.CreateNewGuild("Early birds", "Hey", "BRD", 1, 2, 3, 4, isOpenForEveryone: true);
        ada.Settle();
        GuildModel owls = town.Backend.GetModel<GuildModel>(ada.Guilds.GuildId), birds = town.Backend.GetModel<GuildModel>(bo.Guilds.GuildId);
        for (var i = 0; elsewhere == "a full one" && i < 29; i++)
            birds.AddMember(new Guid(100 + i, 0, 0, new byte[8]), GuildRank.Member, 0);
        var other = cy.Discover(bo.Guilds.GuildId)!;
        cy.Guilds.JoinGuild(cy.Discover(ada.Guilds.GuildId)!);
        cy.Settle();

        ada.Guilds.AcceptJoinRequest(cy.Id, cy.Model.InboxId);
        for (var i = 0; i < 1000 && !owls.HasMember(cy.Id); i++)
            town.Run(1);
        Assert.NotNull(cy.Guilds.GetPendingRequestStatus(ada.Guilds.GuildId));
        if (elsewhere == "his own")
            cy.Guilds.CreateNewGuild("Loners", "", "LON", 1, 2, 3, 4, isOpenForEveryone: true);
        else
            cy.Guilds.JoinGuild(other);
        cy.Settle();

        Assert.Equal(GuildState.Normal, cy.Guilds.GuildState);
        Assert.Equal(elsewhere == "a full one", owls.HasMember(cy.Id));
        Assert.Equal(elsewhere == "an open one", birds.HasMember(cy.Id));
        Assert.Equal(owls.HasMember(cy.Id), cy.Model.GuildId == ada.Guilds.GuildId);
        Assert.Equal(birds.HasMember(cy.Id), cy.Model.GuildId == bo.Guilds.GuildId);
    }
}
