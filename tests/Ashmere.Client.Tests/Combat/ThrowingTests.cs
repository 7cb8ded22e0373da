namespace Ashmere.Client.Tests.Combat;

using System.Numerics;
using Ashmere.Combat;

public sealed class ThrowingTests
{
    [Theory]
    [InlineData(0, 0, 5)]
    [InlineData(2, 20, 8.5)]
    [InlineData(-7, 3, 7)]
    [InlineData(0, -20, 12.75)]
    public void The_stronger_the_swipe_the_farther_ahead(float right, float up, float ahead)
    {
        var velocity = ThrowableAimController.LimitVelocity(new(right, up, 0));

        Assert.Equal(new Vector3(right, Math.Clamp(up, -8.5f, 8.5f), ahead), velocity);
    }

    [Theory]
    [InlineData(0, 4, 1)]
    [InlineData(2, 4, 0.7071)]
    [InlineData(4, 4, 0)]
    [InlineData(9, 4, 0)]
    [InlineData(0, 0, 0)]
    public void A_blast_fades_towards_its_edge(int distance, int radius, double effect) =>
        Assert.Equal(effect, (double)CombatController.GetExplosionEffectOnDistance(new(3 + distance, 5), new(3, 5), radius), 3);
}
