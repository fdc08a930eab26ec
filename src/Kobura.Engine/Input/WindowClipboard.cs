using Raylib_cs;

namespace Kobura.Engine;

/// <summary>The desktop's clipboard. Needs an open window.</summary>
internal sealed class WindowClipboard : IClipboard
{
    /// <summary>Text in the clipboard; empty while it holds something else, such as a picture.</summary>
    public string Text
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
