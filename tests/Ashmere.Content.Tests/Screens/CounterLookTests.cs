namespace Ashmere.Content.Tests.Screens;

using Ashmere.Content.Screens;
using Ashmere.UX;

public sealed class CounterLookTests
{
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void A_counter_is_itself_again_after_a_gain_however_long_a_frame_takes(float frame)
    {
        var world = new World();
        var (face, icon, counter) = (new UiShape { Color = Colors.Plate }, new UiShape(), new CurrencyHUD());
        world.ActiveScene.Add(new UiNode("Pill") { face, counter, new CounterLook { Counter = counter, Icon = icon, IconColor = Colors.Ammo } });
        counter.Refresh(1000, 0);
        for (var i = 0; i < 10; i++)
            world.Frame(0.05f);
        Assert.Equal(Colors.Lantern, face.Color);
        for (var seconds = 0f; seconds < 8; seconds += frame)
            world.Frame(frame);
        Assert.Equal((Colors.Plate, Colors.Ammo), (face.Color, icon.Color));
    }
}
