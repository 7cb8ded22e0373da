namespace Ashmere.Combat;

using Ashmere.Model.Combat;

/// <summary>One shot of the player, from the finger to the model. Each shot overwrites the one before.</summary>
public sealed class CombatPlayerShot(int hitCapacity)
{
    /// <summary>In pixels.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>In the order in which the bullets landed. The shoot command writes into it what each hit did.</summary>
    public List<CombatPlayerShotHit> Hits { get; } = new(hitCapacity);

    /// <summary>Of the same hits, what the scene knows.</summary>
    public List<ShotContact> Contacts { get; } = new(hitCapacity);

    public void PrepareForHits(Vector2 pointerPosition)
    {
        PointerPosition = pointerPosition;
        Hits.Clear();
        Contacts.Clear();
    }

    public void AddHit(Ray ray, Hit hit) => Add(ray, hit, 0);

    /// <summary>Of one bullet that goes through all of them.</summary>
    public void AddHits(Ray ray, ReadOnlySpan<Hit> hits)
    {
        for (var depth = 0; depth < hits.Length; depth++)
            Add(ray, hits[depth], depth);
    }

    private void Add(Ray ray, Hit hit, int depth)
    {
        var contact = ShotContact.Resolve(ray, hit);
        Contacts.Add(contact);
        Hits.Add(new CombatPlayerShotHit
        {
            EntityColliderType = contact.EntityCollider?.ColliderType ?? ColliderType.None,
            PenetrationDepth = depth,
            Details = new CombatPlayerShotHitDetails { EntityType = contact.EntityType, ActorModel = contact.ActorView?.ActorModel },
        });
    }
}
