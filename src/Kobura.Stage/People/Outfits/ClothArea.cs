using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>A rectangle of the costume's texture. The rectangles must never move, because textures that players made rely on them.</summary>
internal sealed record ClothArea(int X, int Y, int Width, int Height, bool HasWideFront = false)
{
    public const int TextureWidth = 768;
    public const int TextureHeight = 512;

    public static readonly ClothArea Trunk = new(0, 0, 448, 300, HasWideFront: true);
    public static readonly ClothArea Skirt = new(0, 300, 448, 212);
    public static readonly ClothArea Sleeve = new(448, 0, 160, 256);
    public static readonly ClothArea Leg = new(608, 0, 160, 256);
    public static readonly ClothArea Shoe = new(448, 256, 160, 120);
    public static readonly ClothArea Extra = new(608, 256, 160, 256);

    /// <summary>The two halves of <see cref="Extra"/>.</summary>
    public static readonly ClothArea Collar = new(608, 256, 160, 128), Apron = new(608, 384, 160, 128);

    /// <summary>Stays white, for parts that don't take their colour from the texture.</summary>
    public static readonly ClothArea Plain = new(448, 376, 160, 136);

    // Chest, tie and badges need the most pixels.
    private const float FrontTextureShare = 0.68f;

    private const float ChestLoftShare = 0.5f;
    private const float ChestTextureShare = 0.72f;

    /// <summary>The factor for the height of a stamp at this place of the texture, so that it keeps its shape on the body.</summary>
    public static float FlatAt(float x, float y) =>
        x < Trunk.Width && y > ChestTextureShare * Trunk.Height && y < Trunk.Height ? (1f - ChestTextureShare) / (1f - ChestLoftShare) / (ChestTextureShare / ChestLoftShare) : 1f;

    public Vector2 Coord(float around, float along)
    {
        float v = !HasWideFront ? along
            : along < ChestLoftShare ? along / ChestLoftShare * ChestTextureShare
            : ChestTextureShare + ((along - ChestLoftShare) / (1f - ChestLoftShare) * (1f - ChestTextureShare));
        float u = !HasWideFront ? around
            : around < 0.25f ? around * 4f * (1f - FrontTextureShare) / 2f
            : around > 0.75f ? 1f - ((1f - around) * 4f * (1f - FrontTextureShare) / 2f)
            : ((1f - FrontTextureShare) / 2f) + ((around - 0.25f) * 2f * FrontTextureShare);
        return new Vector2(
            (X + 1f + (u * (Width - 2f))) / TextureWidth, (Y + 1f + (v * (Height - 2f))) / TextureHeight);
    }

    /// <summary>A canvas that gives each pixel of the area its place on the loft.</summary>
    public Canvas CanvasOn(Picture picture, Loft loft)
    {
        const int Rows = 64;
        int columns = Width > 200 ? 72 : 32;
        var net = new Vector3[(columns + 1) * (Rows + 1)];
        for (int i = 0; i < net.Length; i++)
        {
            net[i] = loft.At(Around(i % (columns + 1) / (float)columns), Along(i / (columns + 1) / (float)Rows));
        }

        return new Canvas(picture, (X, Y, Width, Height), at =>
        {
            var (x, y) = (at.X * columns, at.Y * Rows);
            int k = ((int)y * (columns + 1)) + (int)x;
            return Vector3.Lerp(
                Vector3.Lerp(net[k], net[k + 1], x % 1f), Vector3.Lerp(net[k + columns + 1], net[k + columns + 2], x % 1f), y % 1f);
        });
    }

    private float Along(float v) => !HasWideFront ? v
        : v < ChestTextureShare ? v / ChestTextureShare * ChestLoftShare
        : ChestLoftShare + ((v - ChestTextureShare) / (1f - ChestTextureShare) * (1f - ChestLoftShare));

    private float Around(float u)
    {
        float side = (1f - FrontTextureShare) / 2f;
        return !HasWideFront ? u
            : u < side ? u / side / 4f
            : u > 1f - side ? 1f - ((1f - u) / side / 4f)
            : 0.25f + ((u - side) / FrontTextureShare / 2f);
    }
}
