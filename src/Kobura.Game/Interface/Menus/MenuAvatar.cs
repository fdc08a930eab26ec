using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Downloads;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>The avatar that stands in the start scene.</summary>
public static class MenuAvatar
{
    /// <summary>Null where no avatar stands.</summary>
    public static Person? Of(World world) => world.FindTagged(AllStaticMemberVariable.Tag.PLAYER)?.Get<Person>();

    /// <summary>Dresses the player in this from now on and shows it. What the avatar holds in its hands stays.</summary>
    public static void Wear(World world, EquippedKobura worn)
    {
        var save = SaveGame.Instance;
        var before = save.getKoburasEquipment();
        (worn.SCEPTER_L, worn.SCEPTER_R) = (before.SCEPTER_L, before.SCEPTER_R);
        save.setKoburasEquipment(worn);
        save.autoSaveReturn();
        Show(world);
        Play(world, "cheer");
    }

    /// <summary>Shows what the player wears now. What another machine had from the shop is fetched first.</summary>
    public static void Show(World world)
    {
        if (Of(world) is { } avatar)
        {
            string key = SaveGame.Instance.getKoburasEquipment().uniform_KEY;
            avatar.Look = AvatarLook.Of(SaveGame.Instance.getKoburasEquipment());
            if (QevAssetManager.IdOf(key) is { } id && QevAssetManager.Restore(key) is null)
            {
                avatar.StartRoutine(Fetch(id));
            }
        }

        IEnumerable<Wait> Fetch(int id)
        {
            var fetched = QevAssetManager.loadAsset(id);
            yield return Wait.For(fetched);
            if (fetched.Result is not null)
            {
                Show(world);
            }
        }
    }

    /// <summary>Lets it make one of its movements.</summary>
    public static void Play(World world, string movement) => Of(world)?.Object.Get<Animator>()?.Play(movement);
}
