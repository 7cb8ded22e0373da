namespace Ashmere.Content.Tests.Screens;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Screens;

public sealed class ScopeTests
{
    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1920, 1080)]
    public void It_stands_on_what_will_be_hit(int width, int height)
    {
        var world = new World();
        world.Use<Screen>().Size = new(width, height);
        var eye = world.ActiveScene.Add("Eye").Add(new Camera());
        var scope = world.Copy(ScopeDesign.Scope, eye.Transform).Get<ScopeController>()!;
        scope.Init(2, eye);
        scope.SetActive(true);
        var pointer = new Vector2(0.9f * width, 0.4f * height);

        scope.Aim(pointer);
        world.Frame(0.02f);

        Assert.InRange(Vector2.Distance(pointer, scope.Canvas.WorldToScreen(scope.ScopeRenderer.Transform.Position)), 0, 1);
    }
}
