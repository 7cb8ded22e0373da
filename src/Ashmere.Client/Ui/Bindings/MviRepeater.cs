namespace Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>
/// Shows a list: one copy of a template for each element. Copies stay for as long as there are elements for them. Its first
/// child is the template, the copies follow.
/// </summary>
public sealed class MviRepeater : MviBindingBase, IBindsBelow
{
    private const int MostChanges = 1000;
    private readonly List<object?> _items = [];
    private IEnumerable? _shown, _watched;
    private FrameRoutine? _creation;
    private bool _bindsFromParent;
    private int _sanity;

    public SceneObject? RepeatedItem { get; set; }

    /// <summary>What the copies are named after.</summary>
    public string TemplateName { get; set; } = "";

    public bool Initialized { get; set; }

    /// <summary>Makes all copies anew whenever the list changes.</summary>
    public bool AlwaysInstantiateOnBind { get; set; }

    /// <summary>Makes the copies of a long list over several frames, so many in each.</summary>
    public bool AsyncInstantiate { get; set; }

    public int NewInstancesPerFrame { get; set; }

    /// <summary>Tells the view model of each copy: <see cref="MviEventConstants.RepeaterItemCreated"/>.</summary>
    public bool SendItemCreatedEvents { get; set; }

    private int Copies => Transform.ChildCount - 1;

    public override void InitializeBinding()
    {
        if (Initialized)
            return;
        if (RepeatedItem == null)
        {
            Log.Debug(() => $"Repeater {GetSceneObjectPath(this)} {FieldPath}: Repeated item not set, using first child.");
            if (Transform.ChildCount == 0)
                return;
            RepeatedItem = Transform.Children[0].Owner;
        }
        else if (RepeatedItem.IsTemplate)
        {
            Log.Debug(() => $"Repeater {GetSceneObjectPath(this)} {FieldPath}: using a copy of the template {RepeatedItem.Name}.");
            RepeatedItem = World.Copy(RepeatedItem, Transform);
            RepeatedItem.Transform.SetAsFirstSibling();
        }

        var template = RepeatedItem;
        template.GetOrAdd<MviDoNotBindMarker>();
        Log.Trace(() => $"Saving template {template.Name} for repeater {GetSceneObjectPath(this)} (field name {FieldName})");
        TemplateName = template.Name;
        template.Name += " (repeater item template)";
        template.Active = false;
        Initialized = true;
    }

    public override void BindFromParent(object? parent)
    {
        // The base tells of the value twice; only a query answers with something else the second time.
        _bindsFromParent = true;
        _shown = null;
        base.BindFromParent(parent);
        _bindsFromParent = false;
        // The copies may still show what another object had there.
        if (_shown == null)
            BindValue(Array.Empty<object>());
        WatchContents();
    }

    /// <summary>Nothing stands for the list that is shown already: so its contents tell that they changed.</summary>
    public override void ChangeValue(object? oldValue, object? newValue)
    {
        LastNewValue = newValue ?? LastNewValue;
        LastOldValue = oldValue;
        if (_bindsFromParent && string.IsNullOrEmpty(Query))
            return;
        Changed(oldValue, GetDisplayItem(newValue));
        WatchContents();
    }

    public override void Changed(object? oldValue, object? newValue) => BindValue(newValue ?? _shown);

    public override void BindValue(object? item)
    {
        if (item == null)
            return;
        if (item is not IEnumerable elements)
            throw new ArgumentException($"Item bound to MviRepeater must be IEnumerable (it is {item.GetType().Name})", nameof(item));
        if (RepeatedItem.Alive() == null)
        {
            Log.Warn(() => $"Template of {GetSceneObjectPath(this)} (field {FieldName}, path {FieldPath}) is null");
            return;
        }

        _shown = elements;
        _items.Clear();
        _items.AddRange(elements.Cast<object?>());
        _creation?.Stop();
        _creation = null;
        RemoveCopies(AlwaysInstantiateOnBind ? 0 : _items.Count);
        var kept = Copies;
        CreateCopies();
        for (var i = 0; i < kept; i++)
            BindItem(i);
    }

    public override void Unwatch()
    {
        base.Unwatch();
        if (_watched != null)
            ViewModel?.Watcher.UnwatchContents(_watched, this);
        _watched = null;
    }

    private void WatchContents()
    {
        if (_shown == _watched || ViewModel == null)
            return;
        if (_watched != null)
            ViewModel.Watcher.UnwatchContents(_watched, this);
        _watched = _shown;
        ViewModel.Watcher.WatchContents(_watched!, this);
    }

    private void RemoveCopies(int left)
    {
        _sanity = MostChanges;
        while (Copies > left)
        {
            Transform.Children[^1].Owner.Discard();
            SpendSanity();
        }
    }

    private void CreateCopies()
    {
        _sanity = MostChanges;
        if (AsyncInstantiate && Owner.ActiveInHierarchy)
        {
            _creation = StartRoutine(CreateOverFrames());
            return;
        }

        while (Copies < _items.Count)
            CreateCopy();
    }

    private IEnumerator CreateOverFrames()
    {
        while (Copies < _items.Count)
        {
            for (var i = 0; i < NewInstancesPerFrame && Copies < _items.Count; i++)
                CreateCopy();
            yield return null;
        }
    }

    private void CreateCopy()
    {
        var index = Copies;
        var item = World.Copy(RepeatedItem!, Transform);
        item.Name = $"{TemplateName} ({index})";
        item.Get<MviDoNotBindMarker>()?.Destroy();
        InitializeMviBindingBase(ViewModel!, item, includeCurrent: true);
        item.Active = true;
        SpendSanity();
        BindItem(index);
        if (SendItemCreatedEvents)
            ViewModel!.Event(MviEventConstants.RepeaterItemCreated, new RepeaterItemCreatedEventArgs(item, _items[index], index), this);
    }

    private void BindItem(int index) =>
        Transform.Children[index + 1].Owner.BindTo(_items[index], $"{FieldPath}[{index}]");

    /// <summary>A list that grows while it is shown would never end.</summary>
    private void SpendSanity()
    {
        if (_sanity-- <= 0)
            throw new InvalidOperationException("fail");
    }
}
