using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places.Maps;

/// <param name="Build">Builds the place without people.</param>
/// <param name="Sight">Gives the camera's position, its target and its vertical field of view in degrees. Called after the place is built.</param>
internal sealed record PlacePicture(string Name, Func<Scene, IEnumerable<float>> Build, Func<(Vector3 From, Vector3 To, float View)> Sight, float Hour)
{
    public Action FreeModels { get; init; } = static () => { };

    public const int Width = 1280;
    public const int Height = 720;

    /// <summary>Until the picture is ready, the texture shows a plain sky and its version is 0.</summary>
    public Texture Show() => Show(Width, Height);

    public Texture Show(int width, int height)
    {
        var texture = new Texture(PlainSky(width, height), Name) { OnlyShown = true };
        GameState.World.Get<PictureStudio>().Request(texture, this);
        return texture;
    }

    public World CreateWorld(int width, int height, Action<Picture> taken)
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
