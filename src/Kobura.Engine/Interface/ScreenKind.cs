namespace Kobura.Engine;

public enum ScreenKind
{
    /// <summary>Lies over the running game, which keeps its keys and the clicks beside the widgets.</summary>
    Hud,

    /// <summary>Lies beside the widgets of the page below and shares clicks and keys with it. Escape closes the side panel first.</summary>
    Side,

    /// <summary>Takes all keys and clicks. Where the page draws nothing, the screens below stay visible.</summary>
    Page,

    /// <summary>Works like a page, and darkens the screens below.</summary>
    Dialog,
}
