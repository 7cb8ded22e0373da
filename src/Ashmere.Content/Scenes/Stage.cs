using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>What developers' scenes put things up with.</summary>
internal static class Stage
{
    public static Camera Camera(World world, Vector3 eye, Vector3 at, float fieldOfView)
    {
        SceneObject camera = world.ActiveScene.Add("Camera");
        camera.Transform.LocalPosition = eye;
        camera.Transform.LookAt(at);
        return camera.Add(new Camera { FieldOfView = fieldOfView, Near = 0.05f, Far = 1500 });
    }

    public static SceneObject Place(World world, SceneObject template, Vector3 at, float yaw = 0, float scale = 1)
    {
        SceneObject copy = world.Copy(template);
        copy.Transform.LocalPosition = at;
        copy.Transform.LocalRotation = Angles.ToRotation(0, yaw);
        copy.Transform.LocalScale *= scale;
        return copy;
    }

    /// <summary>Sends a figure round in a circle about where it stands.</summary>
    public static void Stroll(SceneObject figure, float speed, float radius)
    {
        figure.Transform.Position -= figure.Transform.Right * radius;
        figure.Add(new Stroller { Speed = speed, Radius = radius });
    }
}
