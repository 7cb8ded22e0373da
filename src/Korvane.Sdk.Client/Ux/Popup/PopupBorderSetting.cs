namespace Korvane.Sdk.UX.Popup;

using Korvane.Engine;

/// <summary>How far a popup's content keeps from the edges on certain devices, in canvas units.</summary>
[Copied]
public sealed class PopupBorderSetting
{
    public string Description { get; set; } = "";
    public bool IsActive { get; set; } = true;
    public float Top { get; set; }
    public float Bottom { get; set; }
    public float Left { get; set; }
    public float Right { get; set; }
    public List<DeviceCheck>? Devices { get; set; }

    public bool Matches(string search) => Devices?.Exists(d => d.Match(search)) ?? false;

    [Copied]
    public sealed class DeviceCheck
    {
        public string ModelSearch { get; set; } = "";
        public CheckType Check { get; set; }

        public bool Match(string deviceName) => Check switch
        {
            CheckType.Exact => deviceName == ModelSearch,
            CheckType.StartWith => deviceName.StartsWith(ModelSearch, StringComparison.Ordinal),
            CheckType.Contains => deviceName.Contains(ModelSearch, StringComparison.Ordinal),
            _ => false,
        };
    }

    public enum CheckType
    {
        Exact = 0,
        StartWith = 1,
        Contains = 2,
    }
}
