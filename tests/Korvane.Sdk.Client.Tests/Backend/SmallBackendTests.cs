/*
 * Joins ten plays to one simulated backend, lets them all change the same club, and compares each
 * play's copy with the backend's once the town has settled. It runs with and without accidents on
 * the line.
 */
namespace Korvane.Sdk.Client.Tests.Backend;

using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;

public sealed class SmallBackendTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void Clubs_of_many_are_the_same_everywhere_and_thank_each_member_once(int accidents)
    {
        using var town = new BackendTown(new DiaryGame()) { Accidents = accidents };
        var plays = Enumerable.Range(1, 10).Select(i => town.Join(new Guid(i, 0, 0, new byte[8]))).ToList();
        plays[0].Pipeline.ExecuteCommand(new FoundClub { Name = "Chess" });
        town.Settle();
        var id = plays[0].SharedModels.Keys.Single();
        foreach (var play in plays.Skip(1))
            play.Pipeline.ExecuteCommand(new VisitClub { ClubId = id });
        town.Settle();

        // Ten plays in twenty rounds add 200 different names, such as 3.17. The town runs only
        // briefly between rounds and is not settled until the end.
        for (var round = 0; round < 20; round++)
        {
            for (var i = 0; i < plays.Count; i++)
                plays[i].Pipeline.ExecuteCommand(new JoinClub { ClubId = id, Names = [$"{i}.{round}"] });
            town.Run(500);
        }

        town.Settle();
        var members = town.Backend.GetModel<Club>(id).Members;
        Assert.Equal(200, members.Distinct().Count());
        Assert.All(plays, play => Assert.Equal(members, ((Club)play.SharedModels[id]!).Members));
        for (var i = 0; i < plays.Count; i++)
        {
            Assert.Equal(members.Where(name => name.StartsWith($"{i}.")).Select(name => $"thanks for {name}"), ((Diary)plays[i].Model).Lines);
            Assert.Empty(plays[i].Errors);
        }

        Assert.Empty(town.Backend.Problems);
        // Makes sure that the accidents really broke a line, and that none broke without them.
        Assert.Equal(accidents > 0, plays.Exists(play => play.Backend.Resumed > 0));
    }
}
