namespace Ashmere.Map;

using Korvane.Sdk.Math;
using ObjectPool;

/// <summary>Scatters things over a surface, never too close to one another and always in the same way.</summary>
public sealed class PropsSpawner : SceneComponent
{
    public SpawningLayer[] Layers { get; set; } = [];

    /// <summary>Spawns every layer of that name.</summary>
    public void Spawn(Mesh surface, SceneObject root, string name)
    {
        foreach (var layer in Layers)
        {
            if (layer.Name == name)
                layer.Spawn(surface, root, -1);
        }
    }

    [Copied]
    public sealed class SpawningLayer
    {
        public string Name { get; set; } = "";
        public float MinimumDistance { get; set; }
        public Spawnable[] Spawnables { get; set; } = [];

        /// <param name="maxCount">Below 1, as many as find room.</param>
        public void Spawn(Mesh surface, SceneObject root, int maxCount)
        {
            var chance = new Random(surface.Name.GetFnv1aHashCode());
            var corners = surface.Vertices;
            var areas = new float[corners.Length / 3];
            float total = 0;
            for (var i = 0; i < areas.Length; i++)
            {
                var a = corners[3 * i].Position;
                areas[i] = total += Vector3.Cross(corners[3 * i + 1].Position - a, corners[3 * i + 2].Position - a).Length();
            }

            var room = MathF.PI * MinimumDistance * MinimumDistance;
            var capacity = maxCount < 1 || total < maxCount * room ? (int)(total / room) : maxCount;
            var places = new List<Vector3>();
            for (var attempt = 1; attempt < 2 * capacity && places.Count < capacity; attempt++)
            {
                var drawn = chance.NextSingle() * total;
                var triangle = Array.FindIndex(areas, area => area >= drawn);
                float u = MathF.Sqrt(chance.NextSingle()), v = chance.NextSingle();
                if (triangle < 0)
                    continue;
                var place = (1 - u) * corners[3 * triangle].Position + u * (1 - v) * corners[3 * triangle + 1].Position + u * v * corners[3 * triangle + 2].Position;
                if (places.Exists(p => Vector3.DistanceSquared(p, place) < MinimumDistance * MinimumDistance))
                    continue;
                places.Add(place);
                Put(place, root, chance);
            }
        }

        private void Put(Vector3 place, SceneObject root, Random chance)
        {
            var drawn = chance.NextSingle() * Spawnables.Sum(s => s.Weight);
            var chosen = Array.Find(Spawnables, s => (drawn -= s.Weight) <= 0);
            if (chosen == null)
                return;
            var prop = PoolManager.PooledInstantiate(chosen.Template, root.Transform, Activation.TemplateState);
            prop.Transform.LocalPosition = place;
            prop.Transform.LocalRotation = Angles.ToRotation(0, chosen.RandomizeRotation ? chance.NextSingle() * 360 : 0);
            var height = float.Lerp(chosen.ScaleMin, chosen.ScaleMax, Gaussian(chance, 0.5f, 0.5f));
            prop.Transform.LocalScale *= new Vector3(1, height, 1);
        }

        /// <summary>Most often near the mean.</summary>
        private static float Gaussian(Random chance, float mean, float deviation)
        {
            // A point in the unit circle, but not its middle, where the logarithm has no value.
            float radius = MathF.Sqrt(MathF.Max(chance.NextSingle(), 1e-6f)), x = radius * MathF.Cos(chance.NextSingle() * MathF.Tau);
            return x * deviation * MathF.Sqrt(-2 * MathF.Log(radius) / radius) + mean;
        }
    }

    [Copied]
    public sealed class Spawnable
    {
        public required SceneObject Template { get; set; }
        public float Weight { get; set; } = 1;
        public float ScaleMin { get; set; } = 1;
        public float ScaleMax { get; set; } = 1;
        public bool RandomizeRotation { get; set; }
    }
}
