/*
 * Builds a scene that shows everybody in SchoolPeople.All in a grid, each in their own look.
 * People are added and dressed first, then finished, and their renderers lose their shadows; the
 * camera and the GalleryNames screen, which finds the people by key, come last.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Places;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

internal static class GirlsGallery
{
    private const int Columns = 11;

    private const float ColumnMetres = 1.68f;

    private const float RowMetres = 2.3f;

    [Scene("gallery-girls")]
    public static void Build(Scene scene)
    {
        TimeOfDay.Set(scene.World, 10f);
        SchoolPerson[] all = [.. SchoolPeople.All];
        // Rounds up, so a last row that isn't full still counts: 23 people give 33 / 11 = 3 rows.
        int rows = (all.Length + Columns - 1) / Columns;
        var people = new List<Person>();
        for (int i = 0; i < all.Length; i++)
        {
            // The first person gets the largest X and the top row. With 3 rows, index 0 is at (5,
            // 2) and index 12 at (4, 1), before scaling to metres.
            var place = new Vector3(((Columns - 1) / 2f) - (i % Columns), rows - 1 - (i / Columns), 0f) * new Vector3(ColumnMetres, RowMetres, 0f);
            people.Add(scene.Add(all[i].Key, place, new Vector3(0f, 10f, 0f)).Dress(all[i].Look));
        }

        foreach (var person in people)
        {
            person.Finish();
        }

        foreach (var shown in people.SelectMany(static p => p.Object.AllBelow<MeshRenderer>()))
        {
            shown.CastsShadow = false;
        }

        var camera = scene.Add("Camera", new Vector3(0f, ((rows - 1) * RowMetres / 2f) + 0.68f, 8f), new Vector3(0f, 180f, 0f));
        camera.Add<Camera>(c => (c.OrthographicSize, c.Background) = (rows * RowMetres / 2f, Color.FromHex("#FFF6E6")));
        scene.Add("Names").Add<GalleryNames>(n => (n.People, n.View) = (all, camera));
    }
}
