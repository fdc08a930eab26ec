using Kobura.Game.Multiplayer;
using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Social;

/// <summary>A player says one of the prepared lines. Each player reads it in their own language.</summary>
[Deed(RoomLine.ReadyDeed, PauseSeconds = 3.5f, InTurn = true)]
public sealed record SpeakQuickly(int Line, string Color) : RoomDeed
{
    public static IReadOnlyList<string> Lines { get; } = [.. TextTable.Read("quick-lines").Rows.Select(static row => row.Text)];

    public override void Happen(Doer by)
    {
        if (Line >= 0 && Line < Lines.Count && by.World.Interface is { } screens)
        {
            screens.Screen<CanvasChatManager>()?.Hear(by, screens.Language?.Invoke(Lines[Line]) ?? Lines[Line], Color);
        }
    }
}
