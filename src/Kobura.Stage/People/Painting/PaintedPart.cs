namespace Kobura.Stage.People;

/// <summary>What players can paint: a picture for each.</summary>
/// <param name="Slot">The word that records and the server use for it.</param>
/// <param name="Name">What players read.</param>
/// <param name="Width">Pixels of its pictures.</param>
/// <param name="Height">Pixels of its pictures.</param>
public sealed record PaintedPart(string Slot, string Name, string Icon, int Width, int Height)
{
    public static readonly PaintedPart Clothes = new("UNIFORM", "Clothes", "shirt", ClothArea.TextureWidth, ClothArea.TextureHeight);

    /// <summary>The iris of both eyes.</summary>
    public static readonly PaintedPart Eyes = new("FACE", "Eyes", "smile", 120, 160);

    /// <summary>Each lock from its root, at the top, to its tip. It repeats to the sides.</summary>
    public static readonly PaintedPart Hair = new("HAIR", "Hair", "hair", 128, 160);

    public static readonly IReadOnlyList<PaintedPart> All = [Clothes, Eyes, Hair];

    /// <summary>The slot for paintings that come with the game.</summary>
    public string Print => (Slot == "FACE" ? "LENSE" : Slot) + "_PLUS_PLUS";

    /// <summary>The part that a record or the server means; clothes for an unknown word.</summary>
    public static PaintedPart Find(string slot) => All.FirstOrDefault(p => p.Slot == slot) ?? Clothes;
}
