using System.Globalization;
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.Poses;

public sealed class FramedPhoto : Component
{
    private static readonly Material Empty = new("empty frame") { Tint = Palette.Sky };

    public MeshRenderer Sheet
    {
        get;
        set
        {
            field = value;
            value.Material = Empty;
        }
    } = null!;

    /// <summary>The photo's number on the server; 0 for none.</summary>
    public long Photo
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                string id = value.ToString(CultureInfo.InvariantCulture);
                Hang(value == 0 ? null : (World.Get<SharedPhotos>().Whole(id) with { HasLowPriority = true }, World.Get<SharedPhotos>().Small(id) with { HasLowPriority = true }));
            }
        }
    }

    /// <summary>The name of one of the player's own photos, which only this player sees in the frame; null for none.</summary>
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

    /// <summary>The picture that <see cref="HungPhotos"/> must load, in both sizes; null for none.</summary>
    internal (PictureSource Whole, PictureSource Small)? Wanted { get; private set; }

    public static IEnumerable<SceneObject> Private(World world) => world.All<FramedPhoto>().Where(static f => f.OwnPhoto is not null).Select(static f => f.Sheet.Object);

    internal void Show(Material? picture) => Sheet.Material = picture ?? Empty;

    protected override void OnWake() => World.Get<HungPhotos>();

    private void Hang((PictureSource Whole, PictureSource Small)? photo)
    {
        Wanted = photo;
        Show(null);
    }
}
