using Raylib_cs;

namespace Kobura.Engine;

/// <summary>The desktop's clipboard. Needs an open window.</summary>
internal sealed class WindowClipboard : IClipboard
{
    public string Text
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
