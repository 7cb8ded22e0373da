using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

namespace Ashmere.StoryEngine;

/// <summary>In a fight with a bow: shots that take their time hit harder.</summary>
public sealed class BowContextTutorial : ContextTutorial
{
    private const string Hint = "Tutorial.BowContextTutorial.ChargeShot";

    private bool _hasShotChargedArrow;

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.BowChargedShotFired && parameters is FixedPoint charge)
            _hasShotChargedArrow |= charge >= Ged.Instance.GetConfig<FixedPoint>("Tutorial.BowContextTutorial.MinimumChargeRequiredForCompletion");
    }

    protected override IEnumerator Script()
    {
        Explain(Hint, proceedArrow: false);
        yield return Until((e, _) =>
        {
            if (e == GameEvent.RotlingIntroductionsStart)
                StopTalking();
            if (e == GameEvent.RotlingIntroductionsEnd)
                Explain(Hint, proceedArrow: false);
            return e == GameEvent.CombatOver || _hasShotChargedArrow;
        });
        if (_hasShotChargedArrow)
            Story.MarkCheckpoint(Checkpoint.BowContextTutorialCompleted);
        End();
    }
}
