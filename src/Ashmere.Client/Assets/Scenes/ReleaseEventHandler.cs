namespace Ashmere.Client.Services;

public delegate void ReleaseEventHandler(ParticleSystemInstantiator effect);
