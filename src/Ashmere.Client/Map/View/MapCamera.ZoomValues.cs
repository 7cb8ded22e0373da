namespace Ashmere.Map;

public sealed partial class MapCamera
{
    /// <summary>Where the camera stands at one end of the zoom.</summary>
    [Copied]
    public sealed class ZoomValues
    {
        public ZoomValues()
        {
        }

        public ZoomValues(ZoomValues other)
        {
            Distance = other.Distance;
            Pitch = other.Pitch;
            Offset = other.Offset;
            FOV = other.FOV;
            Target = other.Target;
        }

        public float Distance { get; set; }

        /// <summary>Degrees above the ground, seen from the avatar.</summary>
        public float Pitch { get; set; }

        /// <summary>Further ahead.</summary>
        public float Offset { get; set; }

        public float FOV { get; set; }

        /// <summary>What the camera looks at.</summary>
        public Transform? Target { get; set; }

        public void Lerp(ZoomValues origin, ZoomValues destiny, float progress)
        {
            Distance = float.Lerp(origin.Distance, destiny.Distance, progress);
            Pitch = float.Lerp(origin.Pitch, destiny.Pitch, progress);
            Offset = float.Lerp(origin.Offset, destiny.Offset, progress);
            FOV = float.Lerp(origin.FOV, destiny.FOV, progress);
        }
    }
}
