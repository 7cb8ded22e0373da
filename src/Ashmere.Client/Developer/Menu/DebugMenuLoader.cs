/*
 * Loads the menu's scene beside the running one, takes the popup out of it and throws the rest
 * away.
 */
namespace Korvane.Sdk.DebugMenu;

/// <summary>Brings the debug menu in, for the whole run of the game.</summary>
public sealed class DebugMenuLoader : SceneComponent
{
    public IEnumerator LoadDebugMenuCoroutine()
    {
        // The scene must bear the same name as the popup's class.
        var loading = World.LoadScene(nameof(DebugMenuPopup), additive: true);
        while (!loading.Done)
            yield return null;

        var popup = loading.Scene?.Find<DebugMenuPopup>(includeInactive: true);
        // Has to happen before the scene is unloaded, or the popup would go with it. A missing
        // popup is reported only after the unloading, so no scene is left behind.
        if (popup != null)
            popup.Transform.SetParent(Transform, keepWorld: false);
        if (loading.Scene != null)
            World.UnloadScene(loading.Scene);
        if (popup == null)
            throw new MissingMemberException("DebugMenuPopup scene is missing the DebugMenuPopup script.");
        popup.Initialize();
    }

    protected override void OnCreate()
    {
        World.Keep(Owner);
        StartRoutine(LoadDebugMenuCoroutine());
    }
}
