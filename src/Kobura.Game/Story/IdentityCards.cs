/*
 * Lists the identity cards that the player has and hints at those still missing. The names in the
 * save decide which is which. Scan, a command on a student, adds a name there, and Content
 * compares that list with SchoolPeople whenever it builds the menu.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

[Screen("identity-cards")]
[MenuDoor("Identity cards", "card", "Who has given you theirs", Order = 72, Group = MenuGroup.Others)]
public sealed class IdentityCards : SideMenu
{
    private static readonly MenuDoor Entrance = new("identity-cards", "Identity cards", "card");

    [Listed(Order = 45)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World, Entrance), icon: Entrance.Icon) { Name = Entrance.Screen });

    /// <summary>
    /// The card is stored before it is shown, so it is in the player's list by the time the dialog
    /// opens.
    /// </summary>
    [Listed]
    private static readonly StudentCommand Scan = new("Scan the identity card", "card", static who =>
    {
        AudioManagerArchive.Instance.playAudioScanPlayersData();
        SaveGame.Instance.addIDCard(who.Name);
        IdentityCard.Show(who.Name);
    })
    {
        // The command stays locked until the story has set this variable for the scanner.
        IsUnlocked = static () => DialogueManager.Instance.Lua.IsTrue("MiyaneHas/RFIDScanner"),
    };

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override Widget Content()
    {
        var own = SaveGame.Instance.newJSON.jsonStoryMode.storymodeScannedIdentityCards;
        // People without a Temper are listed only once their card is owned, so they don't raise
        // the total before that. True sorts before false and the sort is stable: with B and D
        // owned, A B C D becomes B D A C.
        SchoolPerson[] all = [.. SchoolPeople.All.Where(p => p.Temper is not null || own.Contains(p.Name)).OrderByDescending(p => own.Contains(p.Name))];
        var list = new ScrollList { Name = "cards", Grow = 1f };
        PictureCard.SetCellSize(list, hasCaptions: true);
        // A missing card gives away neither name, class nor picture, and a click on it only shows
        // the hint.
        list.Show(all, who => own.Contains(who.Name)
            ? new PictureCard(World.Get<WardrobePictures>().Of(who), "person", IdentityCard.KnownName(who.Name), who.Class, () => IdentityCard.Show(who.Name))
            : new PictureCard(null, "question", "Not met well yet", "", AskForIt) { Opacity = 0.55f });
        return new Column
        {
            Gap = 12f,
            Children =
            {
                new Label($"{all.Count(p => own.Contains(p.Name))} of {all.Length} cards") { Name = "count", Bold = true },
                new Label("Talk with students more than once, and they give you theirs.", Roles.Caption),
                list,
            },
        };
    }

    private void AskForIt() => Interface.Notice("Talk with students more than once, and they give you theirs.");
}
