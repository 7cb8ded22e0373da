namespace Korvane.Sdk.UX.Effect;

using System.Numerics;
using Korvane.Engine;

public sealed partial class EffectManager
{
    /// <summary>An effect by name, and how it is placed on what it is played for.</summary>
    public sealed class EffectData
    {
        public string EType { get; set; } = "";

        /// <summary>The template.</summary>
        public SceneObject Data { get; set; } = null!;

        /// <summary>In seconds; 0 lasts until somebody ends it.</summary>
        public float Duration { get; set; }

        public bool AttachToParent { get; set; }
        public bool UsePosition { get; set; }
        public Vector3 PositionOffset { get; set; }
        public bool UseRotation { get; set; }

        /// <summary>In degrees.</summary>
        public Vector3 RotationOffset { get; set; }
    }
}
