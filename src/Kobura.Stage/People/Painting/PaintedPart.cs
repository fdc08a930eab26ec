namespace Kobura.Stage.People;

/// <param name="Slot">The word that records and the server use for it.</param>
public sealed record PaintedPart(string Slot, string Name, string Icon, int Width, int Height)
{
    public static readonly PaintedPart Clothes = new("UNIFORM", "Clothes", "shirt", ClothArea.TextureWidth, ClothArea.TextureHeight);

    /// <summary>The iris of both eyes.</summary>
    public static readonly PaintedPart Eyes = new("FACE", "Eyes", "smile", 120, 160);

    /// <summary>Each lock from its root, at the top, to its tip. The picture repeats to the sides.</summary>
    public static readonly PaintedPart Hair = new("HAIR", "Hair", "hair", 128, 160);

    public static readonly IReadOnlyList<PaintedPart> All = [Clothes, Eyes, Hair];

    public string PrintSlot => (Slot == "FACE" ? "LENSE" : Slot) + "_PLUS_PLUS";

    public static PaintedPart Find(string slot) => All.FirstOrDefault(p => p.Slot == slot) ?? Clothes;
}
