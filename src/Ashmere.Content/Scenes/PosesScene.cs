namespace Ashmere.Content;

using System.Collections;
using Ashmere.Combat;
using Ashmere.Content.Figures;
using Korvane.Sdk.Core;
using ObjectPool;

/// <summary>Heroes on show: at the left as in menus, at the right one photo pose after the other. A word names another hero.</summary>
public sealed class PosesScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        Atmosphere.Fight(world, Daylight.Day);
        world.ActiveScene.Add(Yard.Build(Daylight.Day));
        Stage.Camera(world, new(0, 1.5f, -4.2f), new(0, 1, 1), 46);
        var hero = Words.FirstOrDefault() ?? "Ottilie";
        Show(hero, -0.55f).MenuInit(hero, isLoadout: false);
        var model = Show(hero, 0.55f);
        model.PhotoboothInit(hero);
        world.Routines.Start(null, Pose(model));
    }

    private static CombatHeroView Show(string hero, float place)
    {
        var figure = PoolManager.PooledInstantiate(
            Cast.Hero(hero), new Vector3(place, 0, 0), Angles.ToRotation(0, 180), null, worldSpace: true, Activation.ActivateSelf);
        return figure.Get<CombatHeroView>()!;
    }

    private static IEnumerator Pose(CombatHeroView model)
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            model.ShowNextPhotoboothAnimation();
        }
    }
}
