namespace Ashmere.StoryEngine;

using Korvane.Sdk.Math;

/// <summary>In a fight with a bow: shots that take their time hit harder.</summary>
public sealed class BowContextTutorial : ContextTutorial
{
    private const string Hint = "Tutorial.BowContextTutorial.ChargeShot";

    protected override IEnumerator Script()
    {
        var enough = Ged.Instance.GetConfig<FixedPoint>("Tutorial.BowContextTutorial.MinimumChargeRequiredForCompletion");
        var isLearned = false;
        Explain(Hint, proceedArrow: false);
        yield return Until((e, parameters) =>
        {
            if (e == GameEvent.RotlingIntroductionsStart)
                StopTalking();
            if (e == GameEvent.RotlingIntroductionsEnd)
                Explain(Hint, proceedArrow: false);
            isLearned = e == GameEvent.BowChargedShotFired && parameters is FixedPoint charge && charge >= enough;
            return isLearned || e == GameEvent.CombatOver;
        });
        if (isLearned)
            Story.MarkCheckpoint(Checkpoint.BowContextTutorialCompleted);
        End();
    }
}
