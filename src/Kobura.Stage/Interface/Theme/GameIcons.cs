using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>All icons, drawn on a field of 24 by 24 units. `--show gallery-interface` shows them.</summary>
public static partial class GameIcons
{
    public static void AddTo(Theme theme)
    {
        foreach (var (name, strokes, fills) in Controls.Concat(Media).Concat(People).Concat(World).Concat(Things).Concat(NameSigns).Concat(Chess).Concat(Cards))
        {
            theme.AddIcon(name, new IconShape(strokes, fills));
        }

        AddStickers(theme);
    }
}
