namespace Ashmere.Content.Tests.Screens;

using Ashmere.Content.Screens;

public sealed class WoundFrameTests
{
    [Theory]
    [InlineData(0.6f, false)]
    [InlineData(0.2f, true)]
    public void A_bite_lets_go_after_a_while_unless_the_end_is_near(float health, bool stays)
    {
        var world = new World();
        UiNode left = new("Left"), right = new("Right"), blood = new("Blood") { new UiGroup().Out(out var group) };
        var wounds = new WoundFrame { Left = left, Right = right, Blood = group };
        world.ActiveScene.Add(new UiNode("Wounds") { left, right, blood, wounds });
        wounds.Health = health;
        Wait(1);
        Assert.True(left.Active);
        Wait(5);
        Assert.Equal((stays, stays), (left.Active, blood.Active));

        // Bitten once more at the end of a fight, he begins the next one whole.
        wounds.Health = health / 2;
        Wait(0.05f);
        Assert.True(left.Active);
        wounds.Health = 1;
        Wait(0.05f);
        Assert.Equal((false, false), (left.Active, blood.Active));

        void Wait(float seconds)
        {
            for (var passed = 0f; passed < seconds; passed += 0.05f)
                world.Frame(0.05f);
        }
    }
}
