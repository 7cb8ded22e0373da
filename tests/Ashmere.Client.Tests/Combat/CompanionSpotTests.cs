namespace Ashmere.Client.Tests.Combat;

using Ashmere.Combat;

/// <summary>Where a companion looks for a calm place. Each letter is a part of the screen: 0 is cold, 9 is hot.</summary>
public sealed class CompanionSpotTests
{
    [Theory]
    // Nowhere is better than here.
    [InlineData("0000000000", 4, 4)]
    // The cooler side, and the right one when both are as cool and as near.
    [InlineData("3211222333", 5, 3)]
    [InlineData("0005550000", 4, 6)]
    // A small ridge hides a valley, a wall doesn't let anybody through.
    [InlineData("0112220000", 4, 6)]
    [InlineData("3333399000", 2, 2)]
    public void The_coolest_place_within_reach_is_chosen(string heat, int start, int expected)
    {
        float[] map = [.. Enumerable.Repeat(1000f, 100)];
        for (var i = 0; i < heat.Length; i++)
            map[i] = (heat[i] - '0') * 10;
        Assert.Equal(expected, CombatHeroView.FindCoolest(map, start).Index);
    }

    [Fact]
    public void Heat_spreads_to_both_sides_and_piles_up_at_the_edge()
    {
        var map = new float[100];
        CombatHeroView.AddHeat(map, 50, 60);
        Assert.Equal(60, map[50]);
        Assert.Equal(54, map[49], 0.01f);
        Assert.Equal(map[45], map[55]);
        Assert.Equal(0, map[10]);

        var edge = new float[100];
        CombatHeroView.AddHeat(edge, 0, 60);
        Assert.True(edge[0] > 300);
    }
}
