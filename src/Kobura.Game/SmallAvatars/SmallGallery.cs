/*
 * Lines up one figure for each small uniform, for a picture of them all. Hair, skin, eyes and face
 * are picked by the remainder of the index, so neighbours differ and each run gives the same
 * result.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

internal static class SmallGallery
{
    private const int PeoplePerRow = 12;

    [Template("gallery-small-avatars")]
    public static void Build(SceneObject it)
    {
        var uniforms = Wearables.All.Where(static w => SmallUniforms.IsSmallUniform(w.key)).ToList();
        for (int i = 0; i < uniforms.Count; i++)
        {
            // The remainder below needs at least one hair for this kind of body.
            var hair = Shelf.All[2].Things(Dresser.KindOf(uniforms[i].key)).Where(static t => t.type == "HAIR").ToList();
            var worn = new EquippedKobura { uniform_KEY = uniforms[i].key, hair_KEY = hair[i % hair.Count].key, skin = i % 6 };
            worn.SetColor("HAIR", Color.FromHsv(i * 37f, 0.5f, 0.7f));
            var record = new JSONMimzu();
            SmallLook.WriteClothes(record, worn);
            // Follows WriteClothes, which takes the shapes from worn.traits and could replace
            // these numbers.
            SmallLook.Choose(record, SmallLook.Eyes, (i % 5) + 1);
            SmallLook.Choose(record, SmallLook.Face, (i % 5) + 1);
            // Centres twelve to a row, from x 4.125 to -4.125; the thirteenth starts the next row,
            // 1.5 higher.
            var place = new Vector3((((PeoplePerRow - 1) / 2f) - (i % PeoplePerRow)) * 0.75f, i / PeoplePerRow * 1.5f, 0f);
            var person = it.AddChild(uniforms[i].key, place, new Vector3(0f, 20f, 0f)).Dress(SmallLook.LookOf(record));
            // Holds the figure still.
            person.Object.Get<Animator>()!.Speed = 0f;
            person.Object.Get<Attention>()!.Enabled = false;
            person.Finish();
        }
    }
}
