/*
 * Plays seven seconds of frames to check that the charge hint is still there after three and gone
 * after seven, while the button is active both times.
 */
namespace Ashmere.Client.Tests.Combat;

using Ashmere.Combat;
using Ashmere.Model.Combat;

public sealed class ChargeIndicatorTests
{
    [Fact]
    public void The_hint_goes_when_it_has_been_read_and_the_button_stays()
    {
        var world = new World();
        SceneObject visuals = new("Visuals"), button = new("Button"), hint = new("Hint");
        var indicator = new ChargeIndicator { Fill = new UiShape(), ActivatedFill = new UiShape(), Button = button.Add(new UiButton()), Visuals = visuals, Hint = hint };
        var charge = new SceneObject("Charge");
        charge.Add(indicator);
        world.ActiveScene.Add(charge);
        indicator.Init(new CombatHeroModel { Health = 9, MaxHealth = 9, TimeToFullCharge = 1 }, new CombatModel { FirstShotTime = 1 }, new FightClock(), _ => { });
        Play(3);
        Assert.True(hint.Active && button.Active);
        Play(4);
        Assert.True(!hint.Active && button.Active);

        // Goes on from where the last call stopped, so the second check comes at seven seconds and
        // not at four.
        void Play(float seconds)
        {
            for (var i = 0; i < seconds * 10; i++)
                world.Frame(0.1f);
        }
    }

    private sealed class FightClock : IPausableTimeProvider
    {
        /// <summary>
        /// Stands still while frames go by, so the hint can't be waiting for this clock to advance.
        /// </summary>
        public long GetTime() => 5000;

        public bool IsPaused() => false;
    }
}
