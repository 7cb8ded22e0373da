namespace Ashmere.Content.Tests.Screens;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Screens;

public sealed class ScopeTests
{
    [Theory]
    [InlineData(720, 1280, 0.6f)]
    [InlineData(720, 1280, 0.9f)]
    [InlineData(1920, 1080, 0.75f)]
    [InlineData(1920, 1080, 0.95f)]
    public void Its_foot_leads_to_what_will_be_hit(int width, int height, float place)
    {
        var world = new World();
        world.Use<Screen>().Size = new(width, height);
        var eye = world.ActiveScene.Add("Eye").Add(new Camera());
        var scope = world.Copy(ScopeDesign.Scope, eye.Transform).Get<ScopeController>()!;
        scope.Init(2, eye);
        scope.SetActive(true);
        var pointer = new Vector2(place * width, 0.4f * height);

        scope.Aim(pointer);
        world.Frame(0.02f);

        Assert.InRange(Vector2.Distance(pointer, scope.Canvas.WorldToScreen(scope.ScopeRenderer.Transform.Position)), 0, 1);
        Vector3 middle = scope.Lens.Transform.Position, foot = scope.Foot.Transform.Children[0].Position;
        Assert.Equal(1, Vector3.Dot(Vector3.Normalize(foot - middle), Vector3.Normalize(scope.ScopeRenderer.Transform.Position - middle)), 0.001f);
    }
}
