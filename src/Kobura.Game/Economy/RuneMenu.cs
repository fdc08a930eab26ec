/*
 * Lists the rune tasks, collects finished ones and lets the player choose a sign and the colours
 * of sign, name and clan. Load asks for the tasks and then the signs, and fills the pages when
 * both have come. Colours change at once in the local save data through ChosenColor, but go to the
 * server only in OnHidden. Signs and runes are sent at the press, and the local state follows in
 * the reply.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Start;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

/// <summary>Runes reward achievements and unlock signs, which stand beside the player's name.</summary>
[Screen("runes")]
[MenuDoor("Runes", "gem", "Wear a sign for what you have done", Order = 30, Group = MenuGroup.Prizes)]
public sealed partial class RuneMenu : SideMenu
{
    private const int AdminSignId = 1000;

    private bool _hasNewColors;

    protected override string Title => "Runes";

    protected override string Icon => "gem";

    protected override void OnBuilt()
    {
        _tabs.Changed = ShowPage;
        // Silent, as this only shows the colour of the chosen part. Through _picker.Changed it
        // would count as a new colour.
        _parts.Changed = _ => _picker.SetSilently(Color.FromHex(ChosenColor));
        _picker.Changed = color =>
        {
            ChosenColor = color.ToHex();
            _hasNewColors = true;
            ShowTag();
        };
        Load();
    }

    protected override void OnHidden()
    {
        // Sent once on closing and not at each move in the picker. The start menu owns the request
        // and shows its failure, as this menu is being hidden.
        if (_hasNewColors && Interface.Screen<StartMenu>() is { } menu)
        {
            SaveGame.Instance.autoSaveReturn();
            WebApi.Ask(menu, "updateNameColors", [new("name_colors", NameTag.OwnColors.ToString())], reply =>
            {
                if (!reply.IsOk)
                {
                    menu.World.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, Roles.Failure);
                }
            });
        }

        base.OnHidden();
    }

    private string ChosenColor
    {
        // Index 0 is the sign, 1 the name and any other the clan. The setter has to keep the same
        // order.
        get => _parts.Index switch
        {
            0 => NameTag.OwnColors.Sign,
            1 => NameTag.OwnColors.Name,
            _ => NameTag.OwnColors.Clan,
        };
        set => NameTag.OwnColors = _parts.Index switch
        {
            0 => NameTag.OwnColors with { Sign = value },
            1 => NameTag.OwnColors with { Name = value },
            _ => NameTag.OwnColors with { Clan = value },
        };
    }

    private void Load()
    {
        _pages.Visible = false;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        // One request after the other: the signs are asked for only once the tasks have come.
        AccountProfile.Ensure(this, _ => WebApi.Ask(this, "getRuneTasks", null, tasks => WebApi.Ask(this, "getRunes", null, signs =>
        {
            _state.Children.Clear();
            // An empty list counts as a failure too, just like unreadable JSON, and offers Load
            // again.
            if (Records.TryFromJson<RuneTasks>(tasks.Text) is { tasks.Count: > 0 } got && Records.TryFromJson<SignChoice>(signs.Text) is { jsonSymbols.Count: > 0 } choice)
            {
                _pages.Visible = true;
                ShowTasks(got.tasks);
                ShowSigns(choice);
                ShowPage(_tabs.Index);
            }
            else
            {
                _state.Children.Add(BlankState.Failed(Load));
            }
        })));
    }

    private void ShowTasks(IEnumerable<RuneTask> tasks)
    {
        _total.Text = $"Runes: {Runes.Total}/{Runes.CountInEdition}";
        // Finished tasks to collect come first, then open ones, then owned ones. OrderBy is
        // stable, so the server's order stays within each group.
        _tasks.Show([.. tasks.OrderBy(static t => t.IsOwned ? 2 : t.IsDone ? 0 : 1)], TaskRow);
    }

    private void Take(RuneTask task, Widget pressed)
    {
        this.Send("unlockRune", pressed, reply =>
        {
            // Marked here before Load, because the total in ShowTasks is read from Runes and not
            // from the reply.
            Runes.Set(task.Number, owned: true);
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice(reply[2], Roles.Success);
            Load();
        }, [new("rune", task.Code)]);
    }

    private void ShowSigns(SignChoice choice)
    {
        IEnumerable<Sign> admins = AllStaticMemberVariable.IS_ADMIN ? [new Sign { ID = AdminSignId, Symbol = "star-full" }] : [];
        // The admin sign is added here, between the blank first one and those from the server.
        _signs.Show([new Sign(), .. admins, .. choice.jsonSymbols], SignTile);
        ShowTag();
    }

    private void Wear(Sign sign, Widget pressed)
    {
        // The selection changes only in the reply, and before the refresh, as ShowTag reads it
        // through NameTag.Own.
        this.Send("updateRune", pressed, _ =>
        {
            (Runes.SelectedSign, Runes.SelectedSignIcon) = (sign.ID, sign.Symbol);
            _signs.Refresh();
            ShowTag();
        }, [new("user_rune", sign.ID.ToString(CultureInfo.InvariantCulture)), new("new_rune", sign.Symbol)]);
    }

    private void ShowTag() => _tag.Text = NameTag.Own.Text;

    private sealed class SignChoice
    {
        public List<Sign> jsonSymbols = [];
    }
}
