namespace Ashmere.Combat;

using ObjectPool;

/// <summary>Heroes on their cards and in other screens: they stand there, look round now and then, and see to their weapon.</summary>
public static class ShownHero
{
    /// <summary>Null for somebody who has no figure.</summary>
    /// <param name="isLoadout">Ready for a cup.</param>
    public static SceneObject? Place(string id, SceneObject place, bool isLoadout = false)
    {
        if (!SpriteDefinitions.Instance.TryToGetObject3D(id, out var template))
            return null;
        var figure = PoolManager.PooledInstantiate(template, place.Transform, Activation.TemplateState);
        // Screens have a layer of their own, and may fade a figure. Fights must not get it back like that.
        PoolManager.Instance.SetDisposable(figure);
        figure.MoveToLayer(place.Layer);
        figure.Get<CombatHeroView>()?.MenuInit(id, isLoadout);
        return figure;
    }

    /// <summary>What somebody whom the player rescues looks like.</summary>
    public static SceneObject GetRescuee(string id) => CombatAssetHolder.Instance.GetRescuee(id).Template;

    public static void Remove(SceneObject? figure)
    {
        if (figure.Alive() is { } shown)
            PoolManager.RecycleInstance(shown);
    }
}
