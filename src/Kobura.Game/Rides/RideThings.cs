using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;
using Kobura.Game.Things;

namespace Kobura.Game.Rides;

/// <summary>All rides in all their colours, and what belongs to them: cushions to kneel on, and blankets for laps.</summary>
internal static class RideThings
{
    public const string Cushion = "rides/cushion", Pillow = "rides/pillow", Blanket = "rides/blanket";

    [CatalogueFamily("riding gear")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing(Cushion, static m =>
        {
            m.Paint(Palette.Coral).Ball(new Vector3(0f, -0.08f, 0.05f), new Vector3(0.28f, 0.1f, 0.38f), 2);
            m.Paint(Palette.Mustard).Ball(new Vector3(0f, 0.04f, -0.3f), new Vector3(0.19f, 0.11f, 0.06f), 2);
            m.Rod(Palette.WoodDark, new(-0.12f, 0.02f, 0.38f), new(-0.1f, 0.2f, 0.4f), 0.02f, 8).Rod(Palette.WoodDark, new(0.12f, 0.02f, 0.38f), new(0.1f, 0.2f, 0.4f), 0.02f, 8);
            m.Rod(Palette.Mustard, new(-0.13f, 0.2f, 0.4f), new(0.13f, 0.2f, 0.4f), 0.024f, 8);
        });
        catalogue.AddThing(Pillow, static m => m.Paint(Palette.Rose).Ball(new Vector3(0f, -0.03f, 0.02f), new Vector3(0.23f, 0.06f, 0.34f), 2));
        catalogue.AddThing(Blanket, static m =>
        {
            m.Paint(Palette.Teal).Ball(new Vector3(0f, -0.03f, 0.11f), new Vector3(0.29f, 0.25f, 0.3f), 2);
            m.Paint(Palette.Cream).Ball(new Vector3(0f, -0.03f, 0.11f), new Vector3(0.296f, 0.17f, 0.306f), 2);
            m.Paint(Palette.Mustard).Ball(new Vector3(0f, -0.03f, 0.11f), new Vector3(0.302f, 0.09f, 0.312f), 2);
        });
    }

    [CatalogueFamily("rides to call")]
    public static void AddRides(Catalogue catalogue)
    {
        foreach (var kind in RideKind.All)
        {
            foreach (var coat in kind.Coats)
            {
                var build = kind.Made(coat);
                catalogue.AddTemplate(coat.Template, build, isShared: true);
                if (coat.Key == kind.Usual)
                {
                    catalogue.AddTemplate(kind.Template, build);
                }
            }
        }
    }
}
