/*
 * Checks that a stage object belongs to the popup whose StageView refers to it. It must outlive
 * the scene the popup came from and go when the popup is destroyed.
 */
namespace Ashmere.Client.Tests.Ui.Widgets;

using Ashmere.UX;

public sealed class StageViewTests
{
    private readonly World _world = new();

    [Fact]
    public void A_stage_lasts_as_long_as_what_shows_it()
    {
        var camera = new SceneObject("Stage").Add(new Camera());
        var popup = new SceneObject("Popup").Add(new StageView { Stage = camera.Owner }).Owner;
        _world.SceneSource = _ => [popup];
        var loading = _world.LoadScene("Popup", additive: true);
        while (!loading.Done)
            _world.Frame(0.1f);
        // Keeping the popup has to come before the unload, which would otherwise take it along.
        _world.Keep(popup);
        _world.UnloadScene(loading.Scene!);
        _world.Frame(0.1f);
        Assert.Same(camera, _world.Find<Camera>());

        popup.Destroy();
        _world.Frame(0.1f);
        // Inactive objects are included, so a stage that is merely hidden would fail.
        Assert.Null(_world.Find<Camera>(includeInactive: true));
    }
}
