namespace Korvane.Sdk.UX.Popup;

using Korvane.Engine;

/// <summary>The popup that has the focus now, or none.</summary>
public delegate void OnPopupChangedEventHandler(PopupBase? popup);

public delegate void OnPopupOpened(PopupBase popup);

public delegate void OnPopupClosed(PopupBase popup);

public delegate void OnPopupCreated(PopupBase popup);

public delegate void OnPopupCameraEnabled(Camera camera);
