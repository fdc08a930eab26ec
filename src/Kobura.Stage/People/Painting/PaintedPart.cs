namespace Kobura.Stage.People;

/// <param name="Slot">Name of the part in records and on the server.</param>
public sealed record PaintedPart(string Slot, string Name, string Icon, int Width, int Height)
{
    public static readonly PaintedPart Clothes = new("UNIFORM", "Clothes", "shirt", ClothArea.TextureWidth, ClothArea.TextureHeight);

    /// <summary>The iris of both eyes.</summary>
    public static readonly PaintedPart Eyes = new("FACE", "Eyes", "smile", 120, 160);

    /// <summary>The picture covers each lock of hair, with the root at the top. It repeats to the sides.</summary>
    public static readonly PaintedPart Hair = new("HAIR", "Hair", "hair", 128, 160);

    public static readonly IReadOnlyList<PaintedPart> All = [Clothes, Eyes, Hair];

    public string PrintSlot => (Slot == "FACE" ? "LENSE" : Slot) + "_PLUS_PLUS";

    public static PaintedPart Find(string slot) => All.FirstOrDefault(p => p.Slot == slot) ?? Clothes;
}
