using Kobura.Engine;

namespace Kobura.Game.Npc;

public sealed partial class SpeechBubbles
{
    /// <summary>The line of a bubble that names a player.</summary>
    private const string Speaker = "speaker";

    protected override Widget Build() => new() { IsPicture = true };

    /// <summary>It grows upwards from its place, so that its foot stays above the head.</summary>
    private static Panel MakeBubble(string text, bool isRich = false) => new()
    {
        Anchor = Anchor.Bottom,
        Padding = new Edges(12f, 6f),
        MaxWidth = 230f,
        Children = { new Label(text) { Rich = isRich, Verbatim = true, TextSize = 14f, TextAlign = Align.Center } },
    };

    private static Panel MakeSticker(int number) => new() { Anchor = Anchor.Bottom, Padding = new Edges(10f, 8f), Children = { new Icon($"sprite-{number}", 52f) } };

    /// <summary>Has a bubble tell whose it is. That shows only where one couldn't see it.</summary>
    private static void Name(Widget bubble, string player)
    {
        Widget[] said = [.. bubble.Children];
        bubble.Children.Add(new Column
        {
            Across = Align.Center,
            Children = { new Label(player, Roles.Caption) { Name = Speaker, Verbatim = true, Visible = false }, said },
        });
    }
}
