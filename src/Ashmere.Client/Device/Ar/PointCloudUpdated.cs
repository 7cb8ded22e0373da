namespace Ashmere.Combat;

/// <param name="pointCloudData">Where something was seen, in the world. The fourth part has no meaning here.</param>
public delegate void PointCloudUpdated(Vector4[] pointCloudData);
