namespace Kobura.Engine;

/// <summary>A player's own quality is saved under the names of these properties.</summary>
public sealed record Quality
{
    public static readonly Quality Low = new()
    {
        Name = "Low",
        Scale = 0.7f,
        ShadowSize = 1024,
        ShadowReach = 30f,
        OutlineDistance = 7f,
        ViewDistance = 160f,
        Detail = 0.35f,
    };

    public static readonly Quality Medium = new()
    {
        Name = "Medium",
        Scale = 1f,
        ShadowSize = 1024,
        ShadowReach = 40f,
        OutlineDistance = 14f,
        ViewDistance = 260f,
        Detail = 0.8f,
    };

    public static readonly Quality High = new()
    {
        Name = "High",
        Scale = 1f,
        ShadowSize = 2048,
        ShadowReach = 60f,
        OutlineDistance = 30f,
        ViewDistance = 400f,
        Detail = 1.4f,
        SoftShadows = true,
        Multisampling = true,
    };

    public static readonly Quality Ultra = new()
    {
        Name = "Ultra",
        Scale = 2f,
        ShadowSize = 4096,
        ShadowReach = 80f,
        OutlineDistance = 50f,
        ViewDistance = 600f,
        Detail = 3f,
        SoftShadows = true,
    };

    public static IReadOnlyList<Quality> Levels { get; } = [Low, Medium, High, Ultra];

    public required string Name { get; init; }

    /// <summary>Drawn pixels for each pixel of the window, along each side. Above 1 all edges are smoothed.</summary>
    public float Scale { get; init; } = 1f;

    /// <summary>Width and height of the shadow maps in pixels; 0 for no shadows.</summary>
    public int ShadowSize { get; init; }

    /// <summary>Metres around the viewer in which things have shadows.</summary>
    public float ShadowReach { get; init; }

    public bool SoftShadows { get; init; }

    /// <summary>Metres up to which things have outlines.</summary>
    public float OutlineDistance { get; init; }

    /// <summary>Takes effect when the window opens.</summary>
    public bool Multisampling { get; init; }

    /// <summary>Metres up to which a thing of four metres is drawn. For others the distance grows with their size.</summary>
    public float ViewDistance { get; init; }

    /// <summary>Factor for the distance up to which fine meshes are drawn; 1 is normal.</summary>
    public float Detail { get; init; } = 1f;

    public static Quality? Find(string name) =>
        Levels.FirstOrDefault(q => string.Equals(q.Name, name, StringComparison.OrdinalIgnoreCase));
}
