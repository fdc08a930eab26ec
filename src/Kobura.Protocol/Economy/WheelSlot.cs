using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Economy;

/// <summary>A slot of the wheel of fortune, from the table "wheel". Each slot can be won once.</summary>
public sealed record WheelSlot(int Number, WheelPrize Prize, int Amount)
{
    private static readonly Lazy<IReadOnlyList<WheelSlot>> Table = new(static () =>
        [.. TextTable.Read("wheel", "server").Rows.Select(static (row, i) => new WheelSlot(i + 1, Enum.Parse<WheelPrize>(row[0], ignoreCase: true), row.Number(1)))]);

    public static IReadOnlyList<WheelSlot> All => Table.Value;

    /// <summary>The slot that gives a frame; null for frames that all players have.</summary>
    public static WheelSlot? OfFrame(int frame) => All.FirstOrDefault(s => s.Prize == WheelPrize.Frame && s.Amount == frame);
}
