using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// A picture of a place, for menus and for the way there. It is taken in a world of its own when first asked for, and then
/// kept in the game's folder.
/// </summary>
/// <param name="Name">Name of its asset.</param>
/// <param name="Build">Makes the place, without people.</param>
/// <param name="Sight">Asked once the place can be measured: from where, to where, and the height of the view in degrees.</param>
/// <param name="Hour">Of the day.</param>
internal sealed record PlacePicture(string Name, Func<Scene, IEnumerable<float>> Build, Func<(Vector3 From, Vector3 To, float View)> Sight, float Hour)
{
    /// <summary>Frees the place again, so that pictures of many don't fill the memory.</summary>
    public Action Leave { get; init; } = static () => { };

    public const int Width = 1280;
    public const int Height = 720;

    /// <summary>Until the picture is there, the texture shows a plain sky and its version is 0.</summary>
    public Texture Show() => Show(Width, Height);

    public Texture Show(int width, int height)
    {
        var texture = new Texture(PlainSky(width, height), Name) { OnlyShown = true };
        GameState.World.Get<PictureStudio>().Want(texture, this);
        return texture;
    }

    /// <summary>A world that shows the place to a camera of this size.</summary>
    public World Place(int width, int height, Action<Picture> taken)
    {
        var catalogue = GameComposition.Catalogue();
        catalogue.AddScene(Name, Build);
        var world = new World(catalogue);
        world.EnterScene(Name);
        TimeOfDay.Set(world, Hour);
        world.Get<Atmosphere>().IsDry = true;
        world.Get<Graphics>().Quality = Quality.Ultra with { ShadowSize = 1024, ShadowReach = 40f };
        var (from, to, view) = Sight();
        var camera = world.Create("Photographer").Add<Camera>(c => (c.FieldOfView, c.Target, c.Photographed) = (view, new Texture(width, height, Name), taken));
        camera.Transform.Position = from;
        camera.Transform.LookAt(to);
        return world;
    }

    private static Picture PlainSky(int width, int height)
    {
        var picture = new Picture(width, height);
        var (top, low) = (Color.FromHex("#8FC3F0"), Color.FromHex("#E8F4FB"));
        for (int y = 0; y < height; y++)
        {
            var row = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color>(picture.Pixels.AsSpan(y * width * 4, width * 4));
            row.Fill(Color.Lerp(top, low, (float)y / height));
        }

        return picture;
    }
}
