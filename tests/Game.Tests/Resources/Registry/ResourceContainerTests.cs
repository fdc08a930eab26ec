/*
 * Holds the resource tables against what the game can supply, so that a wrong path or key fails
 * here and not during play. One test resolves each registry entry according to its kind, and
 * another follows the names within table rows to templates, prints, stickers and outfits. The last
 * one measures a look-up and counts the complaints about a missing key. Where complaints matter,
 * the world's log is led into a list before the registry is used.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Registry;

public sealed class ResourceContainerTests
{
    [Fact]
    public void Everything_in_the_table_can_be_made()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var complaints = new List<string>();
        game.World.Log.Write = complaints.Add;
        var registry = ResourceContainer.Instance;
        var sounds = new GameSounds(game.World.Log).Names.ToHashSet();

        foreach (var entry in registry.Entries)
        {
            // Textures, materials, texts and movements are fetched through the registry, while
            // templates, sounds and screens are only looked up by path. A kind without its own arm
            // is treated as a screen, so a new kind needs an arm here.
            bool isThere = entry.Kind switch
            {
                ResourceKind.Template => game.World.Catalogue.HasTemplate(entry.Path),
                ResourceKind.Texture => registry.Texture(entry.Group, entry.Key) is not null,
                ResourceKind.Material => registry.Material(entry.Group, entry.Key) is not null,
                ResourceKind.Sound => sounds.Contains(entry.Path),
                ResourceKind.Text => registry.Text(entry.Group, entry.Key).Length > 100,
                ResourceKind.Movement => registry.Movement(entry.Group, entry.Key) is not null,
                _ => game.World.Catalogue.HasScreen(entry.Path),
            };
            Assert.True(isThere, $"{entry} isn't there");

            // A known name doesn't prove that a template can be built, so each is made as well,
            // and destroyed at once to keep the world from filling up.
            if (entry.Kind == ResourceKind.Template)
            {
                registry.Make(entry.Group, entry.Key)!.Destroy();
            }
        }

        // The step lets the world deal with the destroyed objects, so that complaints from this
        // are counted too.
        game.World.Step(0.02f);
        Assert.Empty(complaints);
    }

    [Fact]
    public void Everything_that_the_tables_name_exists()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var registry = ResourceContainer.Instance;
        var catalogue = game.World.Catalogue;

        Assert.All(registry.Rows<JSONPet>("JSONWeapon", "jsonPets"), p => Assert.True(catalogue.HasTemplate(p.textureLink), p.key));
        // A uniform may have no link at all. A link that is no template is accepted only if there
        // is a print for the uniform's key.
        Assert.All(
            registry.Rows<JSONUniform>("JSONWeapon", "jsonCustomization"),
            u => Assert.True(u.textureLink.Length == 0 || catalogue.HasTemplate(u.textureLink) || Prints.Has(u.key), u.key));
        Assert.All(registry.Rows<JSONSticker>("JSONWeapon", "jsonSticker"), static s => Assert.InRange(s.index, 0, GameIcons.StickerCount - 1));
        Assert.All(registry.Rows<SampleLook>("JSONWeapon", "jsonQuessasLookSample_QZ"), look => Assert.NotNull(Wearables.Find(look.uniform)));
    }

    [Fact]
    public void A_look_up_allocates_nothing_and_complains_once_of_what_is_missing()
    {
        using var game = new GameFixture();
        var complaints = new List<string>();
        game.World.Log.Write = complaints.Add;
        var registry = ResourceContainer.Instance;
        // The first look-up may allocate while things are being set up, so it is made before the
        // measuring starts.
        registry.Find("AIScepters", "SCEPTER_9_A");
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            registry.Find("AIScepters", "SCEPTER_9_A");
        }

        // The counter covers only the current thread, so tests that run at the same time don't
        // disturb it.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Empty(complaints);
        Assert.Null(registry.Texture("AIScepters", "SCEPTER_0"));
        // The second request must give null again without adding to the log, otherwise a key asked
        // for in each frame would flood it.
        Assert.Null(registry.Texture("AIScepters", "SCEPTER_0"));
        Assert.Single(complaints);
    }
}
