namespace Korvane.Sdk.UX.Mvi;

using System.Collections;
using System.Globalization;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Newtonsoft.Json;

/// <summary>
/// Shows one member of the object that it is bound to. The bindings of a screen form scopes: each scope is bound to one
/// object, and bindings that own a scope of their own bind what lies below them to the value that they hold.
/// </summary>
public class MviBindingBase : SceneComponent, IValueChangeHandler
{
    private static readonly HashSet<string> s_issuedBindingWarnings = [];
    private BindingsDictionary? _bindings;

    // Unlike the binding context it is never a member's holder further down.
    private object? _scopeContext;
    private string? _lastFieldPathToken;
    private bool _queryDisabled;

    public static ILog Log { get; } = LogManager.GetLogger<MviBindingBase>();

    /// <summary>The member to show; names after dots lead further down. Empty shows the bound object itself.</summary>
    public string FieldName { get; set; } = "";

    /// <summary>Shows the view model's answer to this query in place of the value.</summary>
    public string Query { get; set; } = "";

    /// <summary>Bindings below this one belong to the same scope.</summary>
    public bool PreserveBindingContext { get; set; }

    [NotCopied]
    public string FieldPath { get; set; } = "";

    [NotCopied]
    public ViewModelBase? ViewModel { get; set; }

    /// <summary>The object whose member is shown.</summary>
    public object? BindingContext { get; private set; }

    public object? LastNewValue { get; protected set; }
    public object? LastOldValue { get; protected set; }
    public virtual bool IsDestroyed => Destroyed;
    public virtual bool Boundable => FieldName.Length > 0 || Query.Length > 0;

    /// <summary>Prepares every binding below an object for a view model, the deepest first.</summary>
    public static void InitializeMviBindingBase(ViewModelBase viewModel, SceneObject root, bool includeCurrent)
    {
        if (includeCurrent)
            InitializeOwn(root);
        foreach (var child in root.Transform.Children)
        {
            InitializeMviBindingBase(viewModel, child.Owner, includeCurrent: false);
            InitializeOwn(child.Owner);
        }

        void InitializeOwn(SceneObject node)
        {
            foreach (var component in node.Components)
                (component as MviBindingBase)?.Initialize(viewModel);
        }
    }

    public static void FindBindingsRecursive(SceneObject node, BindingsDictionary table)
    {
        foreach (var child in node.Transform.Children)
        {
            var below = child.Owner;
            if (below.Get<MviDoNotBindMarker>() != null)
                continue;
            bool descend = true, preserves = false;
            foreach (var component in below.Components)
            {
                if (component is not MviBindingBase binding)
                    continue;
                Log.Trace(() => $"Found binding from {below.Name}: [field {binding.FieldName}] [query {binding.Query}]");
                table.Add(binding.FieldName, binding);
                descend = false;
                preserves |= binding.PreserveBindingContext;
            }

            if (descend || preserves)
                FindBindingsRecursive(below, table);
        }
    }

    public static BindingsDictionary FindBindingsOfChildren(SceneObject node)
    {
        var found = new BindingsDictionary();
        FindBindingsRecursive(node, found);
        return found;
    }

    public static string GetSceneObjectPath(SceneComponent? component) => GetHierarchyPath(component?.Owner.Transform);

    public static string GetHierarchyPath(Transform? node) => node == null
        ? "(no scene object)"
        : (node.Parent == null ? "" : GetHierarchyPath(node.Parent)) + "/" + node.Owner.Name;

    public void Initialize(ViewModelBase viewModel)
    {
        _queryDisabled = false;
        if (ViewModel != viewModel)
            Unwatch();
        ViewModel = viewModel;
        InitializeBinding();
    }

    public void Uninitialize()
    {
        _queryDisabled = false;
        Unwatch();
        ViewModel = null;
        BindingContext = _scopeContext = null;
        _lastFieldPathToken = null;
    }

    /// <summary>Lets go of what this object, and all below it, showed.</summary>
    public void UninitializeChildren()
    {
        foreach (var binding in Owner.GetAllBelow<MviBindingBase>(includeInactive: true))
            binding.Uninitialize();
    }

    public virtual void Unwatch()
    {
        if (ViewModel == null)
            return;
        if (BindingContext != null)
            ViewModel.Watcher.Unwatch(BindingContext, _lastFieldPathToken!, this);
        ViewModel.Watcher.RemoveCheckCallback(UpdateQuery);
    }

    /// <summary>Binds the scope below this binding to an object.</summary>
    public void BindChildren(string fieldPath, object? item)
    {
        FieldPath = fieldPath;
        _bindings ??= FindBindingsOfChildren(Owner);
        foreach (var bindings in _bindings.Values)
        {
            foreach (var binding in bindings)
                binding.BindFromParent(item);
        }
    }

    /// <summary>The value, or the object itself, has arrived.</summary>
    public virtual void BindValue(object? item)
    {
        if (PreserveBindingContext)
            BindChildren(FieldPath, _scopeContext);
    }

    public virtual void ChangeValue(object? oldValue, object? newValue)
    {
        if (IsDestroyed)
            return;
        (LastNewValue, LastOldValue) = (newValue, oldValue);
        TryChange(oldValue, () => GetDisplayItem(newValue));
    }

    /// <summary>Shows a value.</summary>
    public virtual void Changed(object? oldValue, object? newValue) =>
        throw new InvalidOperationException("Changed must be overridden in inherited class.");

    public virtual void InitializeBinding()
    {
    }

    public virtual void BindFromParent(object? parent)
    {
        _queryDisabled = false;
        Unwatch();
        BindingContext = _scopeContext = parent;
        if (string.IsNullOrEmpty(FieldName))
        {
            _lastFieldPathToken = "";
            Log.Trace(() => $"Query binding {Owner.Name}: path {FieldPath} item {parent}");
            TryBind(() => BindValue(parent));
            ViewModel?.Watcher.AddCheckCallback(UpdateQuery);
            return;
        }

        if (ViewModel == null)
        {
            Log.Warn(() => $"ViewModel is null for {GetSceneObjectPath(this)}");
            return;
        }

        _lastFieldPathToken = FieldName;
        if (FieldName.Contains('.'))
        {
            BindingContext = FindHolder(BindingContext, FieldName);
            _lastFieldPathToken = FieldName[(FieldName.LastIndexOf('.') + 1)..];
        }

        TryBind(() =>
        {
            var value = ViewModel.Watcher.Watch(BindingContext!, _lastFieldPathToken, this);
            BindValue(value);
            ChangeValue(null, value);
        });
    }

    public object? GetDisplayItem(object? value) => string.IsNullOrEmpty(Query) ? value : TryQuery(value);

    public object? TryQuery(object? context)
    {
        if (_queryDisabled)
            return null;
        try
        {
            return ViewModel?.Query(Query, context, this);
        }
        catch (Exception error)
        {
            _queryDisabled = true;
            Log.Warn(() => $"Query '{Query}' failed for {GetType().Name} {GetSceneObjectPath(this)} and has been disabled. "
                + $"The exception is: {error.Message}\n{error.StackTrace}");
            return null;
        }
    }

    public void UpdateQuery()
    {
        // The check that calls this may have ended or released the binding itself.
        if (string.IsNullOrEmpty(Query) || IsDestroyed || ViewModel == null)
            return;
        object? answer = TryQuery(BindingContext), before = LastNewValue;
        if (Equals(answer, before))
            return;
        (LastOldValue, LastNewValue) = (before, answer);
        TryChange(before, () => answer);
    }

    /// <summary>Tells the view model what the player did; whatever that changes shows in the next frame.</summary>
    protected void Act(string action, object? item)
    {
        ViewModel?.MarkDirty();
        ViewModel?.Event(action, item, this);
    }

    protected override void OnDestroy() => Unwatch();

    private void TryBind(Action bind)
    {
        try
        {
            bind();
        }
        catch (Exception error)
        {
            Log.Error(() => $"Binding failed for {GetType().Name} of {GetSceneObjectPath(this)}. The exception is: {error}");
        }
    }

    private void TryChange(object? oldValue, Func<object?> value)
    {
        try
        {
            Changed(oldValue, value());
        }
        catch (Exception error)
        {
            Log.Error(() => $"Binding failed for {GetType().Name} of {GetSceneObjectPath(this)}. Exception: {error}");
        }
    }

    /// <summary>The object that has the last member of a dotted name; null when the way there is broken.</summary>
    private object? FindHolder(object? source, string fieldName)
    {
        var path = new FieldPath(fieldName);
        var holder = source;
        foreach (var token in path.Parent)
        {
            holder = Mvi.FieldPath.IsIndex(token) && holder is IList list
                ? list.Cast<object?>().ElementAtOrDefault(int.Parse(token, CultureInfo.InvariantCulture))
                : holder?.GetType().FindMember(token)?.GetValue(holder);
        }

        if (holder == null || holder.GetType().FindMember(path[^1]) == null)
            WarnForFieldNotFound(fieldName, source);
        return holder;
    }

    private void WarnForFieldNotFound(string path, object? sourceItem)
    {
        var type = sourceItem?.GetType().FullName ?? "(null)";
        if (!s_issuedBindingWarnings.Add(path + " - " + type))
            return;
        Log.Warn(() => $"Field {path} was not found from {type} for {GetType().Name} of {GetSceneObjectPath(this)}. "
            + "Further warnings for this member are suppressed.");
        Log.Trace(() => "The object as json is: " + JsonConvert.SerializeObject(sourceItem));
    }
}
