/*
 * Makes the widgets of the speech bubbles: a layer that lets clicks through, and panels anchored
 * at the bottom, from where their Shift moves them.
 */
using Kobura.Engine;

namespace Kobura.Game.Npc;

public sealed partial class SpeechBubbles
{
    protected override Widget Build() => new() { IsClickThrough = true };

    /// <summary>
    /// Remark recognises a repeated line by a bubble whose only child is a Label, so a second child
    /// here would break that check.
    /// </summary>
    private static Panel MakeBubble(string text, bool isRich = false) => new()
    {
        Anchor = Anchor.Bottom,
        Padding = new Edges(12f, 6f),
        MaxWidth = 230f,
        Children = { new Label(text) { Rich = isRich, Verbatim = true, TextSize = 14f, TextAlign = Align.Center } },
    };

    private static Panel MakeSticker(int number) => new() { Anchor = Anchor.Bottom, Padding = new Edges(10f, 8f), Children = { new Icon($"sprite-{number}", 52f) } };
}
