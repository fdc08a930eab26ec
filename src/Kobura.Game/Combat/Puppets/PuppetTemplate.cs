/*
 * Registers the scene templates for puppets and for the trap that spawns one; both puppet names
 * run the same Build, so a scene may ask for either, while Name picks the one that new spawns use
 * in this edition.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

public static class PuppetTemplate
{
    public const string Tag = "RespawnZombie";

    public static string Name => EditionHas.PaintFights ? "qev_zombies/AI_ZombiePrefab" : "ai_zombies/AI_ZombiePrefabAI";

    [CatalogueFamily("puppets")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddTemplate("ai_zombies/AI_ZombiePrefabAI", Build, isShared: true);
        catalogue.AddTemplate("qev_zombies/AI_ZombiePrefab", Build, isShared: true);
        catalogue.AddTemplate("story/puppet-trap", static it => it.Add<PuppetTrap>());
    }

    private static void Build(SceneObject it)
    {
        (it.Tag, it.Layer) = (Tag, AllStaticMemberVariable.Layer.NPCc);
        // The skeleton comes first, because Puppet.Build below needs its bones.
        var bones = HumanSkeleton.Build(it);
        PersonController.AddTo(it);
        it.Add<CharacterBody>(static b => b.PassesPeople = true);
        it.Add<NavAgent>();
        it.Add<Puppet>(p => p.Build(bones));
    }
}
