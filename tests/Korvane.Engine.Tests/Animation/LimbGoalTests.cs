namespace Korvane.Engine.Tests;

public sealed class LimbGoalTests
{
    [Theory]
    [InlineData(0.3f, 0.4f, 0.2f)]
    [InlineData(-0.2f, -0.5f, 0.1f)]
    [InlineData(0.05f, 0.05f, 0)]
    public void The_hand_reaches_its_goal_and_the_bones_keep_their_length(float x, float y, float z)
    {
        var world = new World();
        var upper = world.ActiveScene.Add("upper");
        var lower = upper.AddChild(new SceneObject("lower"));
        var hand = lower.AddChild(new SceneObject("hand"));
        lower.Transform.LocalPosition = hand.Transform.LocalPosition = new Vector3(0, -0.3f, 0.02f);
        var goal = world.ActiveScene.Add("goal");
        goal.Transform.Position = new Vector3(x, y, z);
        upper.Add(new LimbGoal { Lower = lower.Transform, End = hand.Transform, Goal = goal.Transform });
        world.Frame(0.02f);

        Assert.True(Vector3.Distance(hand.Transform.Position, goal.Transform.Position) < 0.01f, $"{hand.Transform.Position}");
        Assert.Equal(lower.Transform.LocalPosition.Length(), Vector3.Distance(upper.Transform.Position, lower.Transform.Position), 3);
    }
}
