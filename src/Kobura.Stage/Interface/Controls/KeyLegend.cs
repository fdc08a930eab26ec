/*
 * Shows keys as badges with a caption, one inner row for each entry, and leaves out entries whose
 * key names are all empty, since they would explain nothing.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class KeyLegend : Row
{
    public KeyLegend(params IEnumerable<(IEnumerable<string> Keys, string Text)> keys)
    {
        (Gap, Across) = (18f, Align.Center);
        Children.Add(
            keys.Where(static k => k.Keys.Any(static name => name.Length > 0)).Select(
                static k => new Row
                {
                    Gap = 6f, Across = Align.Center,
                    Children = { k.Keys.Select(static name => new Badge(name)), new Label(k.Text, Roles.Caption) { Wrap = false } },
                }));
    }
}
