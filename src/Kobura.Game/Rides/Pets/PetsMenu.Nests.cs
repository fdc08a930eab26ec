/*
 * Talks to the server about eggs and hatched pets and fills the shared list for the tab that
 * ShowNests is given. The loaders go through Load, which shows a spinner, waits for the account
 * and the reply, then lets a show function build the cards; when that function returns false, a
 * message with a retry takes their place. Actions on a card send a request and then load their tab
 * anew, so the cards follow the server's state. Renaming instead writes the returned name back
 * into the field and the record. Hatching first plays out in the PetCorner, and OnFrame opens the
 * Pets tab once _hatchingEnd has passed.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Rides;

public sealed partial class PetsMenu
{
    /// <summary>
    /// Both numbers appear just in the note, as in "Eggs: 3/10". A full nest is reported by the
    /// server, as LIMIT_REACHED in Claim.
    /// </summary>
    private const int MostEggs = 10, MostHatchedFollowers = 2;

    private const string CertainChance = "100 %";

    /// <summary>
    /// Number of the newest load. A reply that carries an older number is dropped in Load.
    /// </summary>
    private int _request;

    private void ShowNests(int tab)
    {
        _list.Children.Clear();
        // The claim row belongs to the egg tab, so it is switched with the tab and not by the
        // loaders, which also run after actions.
        _claim.Visible = tab == 0;
        (_note.Text, _note.Tip) = ("", null);
        switch (tab)
        {
            case 0:
                LoadEggs();
                break;
            case 1:
                LoadPets();
                break;
            case 2:
                LoadMemories();
                break;
            default:
                _list.Children.Add(About());
                break;
        }
    }

    private void LoadEggs() => Load("getEggs", reply =>
    {
        if (Records.TryFromJson<JSONeggs>(reply.Text) is not { } eggs)
        {
            return false;
        }

        _note.Text = $"Eggs: {eggs.jsonEggs.Count}/{MostEggs}";
        _delivery.Text = eggs.eggDelReadyM;
        // Collecting stays disabled for a value other than 1. The button for an early egg isn't
        // touched.
        _take.Enabled = eggs.eggDelReady == 1;
        PetCorner.Of(World)?.ShowEggs(eggs);
        foreach (var egg in eggs.jsonEggs)
        {
            _list.Children.Add(EggCard(egg));
        }

        return true;
    });

    /// <summary>Whether the menu shall close, so that the player sees the pet that has just hatched.</summary>
    private bool _hasHatched;

    private void LoadPets() => Load("func_getBasicInformationV3_EGGS", reply =>
    {
        if (Records.TryFromJson<BasicUser>(reply[1]) is not { } user)
        {
            return false;
        }

        user.sortItByName();
        AllStaticMemberVariable.eggPets = user.eggPets;
        PetCorner.Of(World)?.ShowPets();
        // Records with a size of 0 or less get no card but still count in the total: three
        // records, one of them with size 0, read "Pets: 2/3".
        var pets = user.eggPets.Where(static p => p.pet_size > 0).ToList();
        _note.Text = PetOwner.AllCome(World)
            ? $"Pets: {pets.Count}/{user.eggPets.Count}   All come along"
            : $"Pets: {pets.Count}/{user.eggPets.Count}   Following: {pets.Count(static p => p.pet_selected == 1)}/{MostHatchedFollowers}";
        _list.Children.Add(Company());
        foreach (var pet in pets)
        {
            _list.Children.Add(PetCard(pet));
        }

        if (pets.Count == 0)
        {
            _list.Children.Add(new Label("No pet has hatched yet. Care for an egg, then open it."));
        }

        if (_hasHatched)
        {
            // Cleared before closing, so that the next load of this tab doesn't close the menu
            // again.
            _hasHatched = false;
            Close();
            Interface.Screen<PauseMenu>()?.Close();
            Avatar.Own(World)?.Object.Get<PetOwner>()?.Greet();
        }

        return true;
    });

    private void LoadMemories() => Load("getPetSummary", reply =>
    {
        if (Records.TryFromJson<Memories>(reply.Text) is not { } all)
        {
            return false;
        }

        foreach (var pet in all.jsonPetSummary)
        {
            _list.Children.Add(new Row
            {
                Gap = 12f,
                Children = { new Label(pet.pet) { Verbatim = true, Grow = 1f }, new Label(Dates.Read(pet.date), Roles.Caption) { Verbatim = true } },
            });
        }

        if (all.jsonPetSummary.Count == 0)
        {
            _list.Children.Add(new Label("Here you will read which pets have hatched."));
        }

        return true;
    });

    /// <summary>
    /// Asks the server for func and hands the reply to show, which returns whether it could read
    /// it. If load 4 is still under way when load 5 begins, reply 4 finds _request at 5 and leaves
    /// the list alone.
    /// </summary>
    private void Load(string func, Func<ApiReply, bool> show)
    {
        int request = ++_request;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        AccountProfile.Ensure(this, _ => WebApi.Ask(this, func, null, reply =>
        {
            if (request != _request)
            {
                return;
            }

            _state.Children.Clear();
            // After an action such as Care the old cards are still there, because the loaders are
            // called without ShowNests. They stay until the reply arrives and are removed here, or
            // they would appear twice.
            _list.Children.Clear();
            if (!show(reply))
            {
                // The retry goes through Load again and so gets a number of its own.
                _state.Children.Add(BlankState.Failed(() => Load(func, show)));
            }
        }));
    }

    private void Claim(bool isEarly)
    {
        if (isEarly)
        {
            // The early egg is asked for in the advert's callback, not at the press of the button.
            IAdverts.Usual.Show(World, () => Ask("1"));
        }
        else
        {
            Ask("0");
        }

        // Passes the whole claim row as the pressed widget, so the request concerns both buttons
        // and not just the one that was used.
        void Ask(string skip) => this.Send("claimEgg", _claim, _ =>
        {
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("Egg Claimed", Roles.Success);
            LoadEggs();
        }, [new("skipTimer", skip)], static status => status == "LIMIT_REACHED" ? "Egg Limit Reached" : null);
    }

    private void Care(JSONeggs.JSONegg egg, string how, Widget pressed) => this.Send("updateEgg", pressed, reply =>
    {
        Interface.Notice(reply.Message, Roles.Success);
        LoadEggs();
    }, [new("eggId", Text(egg.id)), new("typeOfUpdate", how)]);

    /// <summary>
    /// Sends the field's text, then shows and keeps the name that comes back in reply[2], which may
    /// differ from what was typed. If the request fails, the field returns to the old name. Both
    /// use SetSilently, as neither is an entry by the player.
    /// </summary>
    private void Rename(string func, string id, int number, string field, TextField name, string old, Action<string> keep) => this.Send(func, name, reply =>
    {
        name.SetSilently(reply[2]);
        Interface.Notice(reply.Message, Roles.Success);
        keep(reply[2]);
    }, [new(id, Text(number)), new(field, name.Text)], _ =>
    {
        name.SetSilently(old);
        return null;
    });

    /// <summary>The field is disabled while its text is being sent.</summary>
    private static void RenameIfNew(TextField name, string text, string old)
    {
        // Pressing Enter and then leaving the field would send the name twice; the disabled field
        // stops the second request. Unchanged text sends nothing.
        if (name.Enabled && text != old)
        {
            name.Entered!(text);
        }
    }

    /// <summary>
    /// The gentler question depends on an exact match with CertainChance, including the space
    /// before the percent sign.
    /// </summary>
    private void AskToHatch(JSONeggs.JSONegg egg, Widget pressed) =>
        Interface.Ask("Open this egg?", egg.egg_success_rate == CertainChance
            ? "Somebody in there can't wait to meet you."
            : $"It hatches with a chance of {egg.egg_success_rate}. An empty egg is gone.", "Hatch it", () => this.Send("hatchEgg", pressed, reply =>
        {
            // A size that can't be read becomes 5: "7" gives 7, an empty text gives 5.
            var pet = new Pet(reply[2], "", int.TryParse(reply[3], CultureInfo.InvariantCulture, out int size) ? size : 5);
            Interface.Notice(reply.Message, Roles.Success);
            PetCorner.Of(World)?.Hatch(egg.idForMe, pet, reply[4]);
            _list.Children.Clear();
            (_note.Text, _note.Tip) = ("", null);
            // Leaves six seconds for the scene in the corner. Without a corner the time is already
            // up, and OnFrame goes on in a later frame.
            _hatchingEnd = World.Time.Now + (PetCorner.Of(World) is null ? 0d : 6d);
        }, [new("eggId", Text(egg.id))], status =>
        {
            // A failed hatching costs the egg, so it leaves the corner and the list is loaded
            // again. Other statuses leave both as they are.
            if (status == "NOT_SUCCEED")
            {
                PetCorner.Of(World)?.Take(egg.idForMe);
                LoadEggs();
            }

            return null;
        }), "Not yet");

    private void Choose(BasicUser.EggPet pet, Widget pressed) => this.Send("choosePet", pressed, reply =>
    {
        Interface.Notice(reply.Message, Roles.Success);
        // Moves the camera to the near view when reply[2] is "2", otherwise to the usual view of
        // the pets.
        CameraManagerStoryMode.Show(World, reply[2] == "2" ? "PETS_2" : "PETS");
        LoadPets();
    }, [new("petid", Text(pet.id))]);

    private void AskToLetGo(BasicUser.EggPet pet, Widget pressed) =>
        Interface.Ask("Set it free?", "It runs off to the meadows and doesn't come back.", "Set it free", () => this.Send("letGoPet", pressed, reply =>
        {
            Interface.Notice(reply.Message);
            LoadPets();
        }, [new("petid", Text(pet.id))]), "Keep it", destroys: true);

    /// <summary>
    /// Numbers go to the server in the same form whatever the player's language.
    /// </summary>
    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private sealed class Memories
    {
        public List<Memory> jsonPetSummary = [];

        internal sealed class Memory
        {
            public string pet = "", date = "";
        }
    }
}
