using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.Poses;

/// <summary>Shows a photo of the online library that everybody may see. One that no longer is leaves the frame empty.</summary>
public sealed class FramedPhoto : Component
{
    private const float Shape = 16f / 9f;

    private static readonly Material Empty = new("empty frame") { Tint = Palette.Sky };

    private PictureSource? _wanted;

    /// <summary>Where the photo shows.</summary>
    public MeshRenderer Sheet
    {
        get;
        set
        {
            field = value;
            value.Material = Empty;
        }
    } = null!;

    /// <summary>Its number on the server; 0 for none.</summary>
    public long Photo
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Sheet.Material = Empty;
                string id = value.ToString(CultureInfo.InvariantCulture);
                _wanted = value == 0 ? null : World.Get<SharedPhotos>().Whole(id) with { CanWait = true };
            }
        }
    }

    /// <summary>The name of one of the player's own photos, which hangs here for this player alone; null for none.</summary>
    public string? OwnPhoto
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Sheet.Material = Empty;
                _wanted = value is null ? null : PhotoAlbum.Whole(value);
            }
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_wanted is not null && World.Get<PictureCache>().Find(_wanted, out _) is { } texture)
        {
            _wanted = null;

            // Photos of other shapes lose their edges.
            float wide = (float)texture.Width / texture.Height / Shape;
            var part = wide > 1f ? new Vector2(1f / wide, 1f) : new Vector2(1f, wide);
            Sheet.Material = new Material("framed photo") { Texture = texture, TextureScale = part, TextureOffset = (Vector2.One - part) / 2f };
        }
    }
}
