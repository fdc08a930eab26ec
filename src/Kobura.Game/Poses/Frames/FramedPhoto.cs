using System.Globalization;
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.Poses;

/// <summary>Shows a photo of the online library that everybody may see. One that no longer is leaves the frame empty.</summary>
public sealed class FramedPhoto : Component
{
    private static readonly Material Empty = new("empty frame") { Tint = Palette.Sky };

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
                string id = value.ToString(CultureInfo.InvariantCulture);
                Hang(value == 0 ? null : (World.Get<SharedPhotos>().Whole(id) with { CanWait = true }, World.Get<SharedPhotos>().Small(id) with { CanWait = true }));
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
                Hang(value is null ? null : (PhotoAlbum.Whole(value), PhotoAlbum.Small(value)));
            }
        }
    }

    /// <summary>What <see cref="HungPhotos"/> is to bring, in one of both sizes; null for nothing.</summary>
    internal (PictureSource Whole, PictureSource Small)? Wanted { get; private set; }

    /// <summary>What a picture leaves out that others get to see: those photos hang there for the player alone.</summary>
    public static IEnumerable<SceneObject> Private(World world) => world.All<FramedPhoto>().Where(static f => f.OwnPhoto is not null).Select(static f => f.Sheet.Object);

    internal void Show(Material? picture) => Sheet.Material = picture ?? Empty;

    protected override void OnWake() => World.Get<HungPhotos>();

    private void Hang((PictureSource Whole, PictureSource Small)? photo)
    {
        Wanted = photo;
        Show(null);
    }
}
