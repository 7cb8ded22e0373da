namespace Ashmere.Client.Tests.Rewards;

using Ashmere.Model;
using Ashmere.UX.Popup;

public sealed class RewardProviderTests
{
    [Fact]
    public void A_reward_that_was_given_already_is_shown_once()
    {
        var provider = new CustomRewardProvider(GachaSource.ItemUpgrade, 7);
        provider.AddRewardItem("XP", 5, 1);
        provider.AddRewardItem("XP", 6, 1);
        Assert.Equal((1, 2, 7L), (provider.GetGachaCount(), provider.PeekNextGacha()!.Items.Count, provider.PeekNextGacha()!.IntendedGivenTime));
        provider.ClaimNextGacha();
        Assert.Equal((0, null), (provider.GetGachaCount(), provider.PeekNextGacha()));
    }

    [Theory]
    [InlineData(5, 5)]
    [InlineData(8, 8)]
    [InlineData(7504, 17)]
    [InlineData(15_000, 20)]
    [InlineData(99_999, 20)]
    public void Many_coins_fly_as_a_few(int amount, int particles) =>
        Assert.Equal(particles, new ItemParticleBurstDefinition().GetParticleCount(amount));
}
