using Kobura.Server.Accounts;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The copy of the save game. Field: "before", "1" for the copy before the last one. The whole reply is the copy, or "empty" if there is none.</summary>
[ReadsOnly]
[Large]
public sealed class LoadBackup(Backups backups) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        await backups.Of(ask.Player, ask.Edition, isBefore: ask.Optional("before") == "1").Select(static b => b.Payload).SingleOrDefaultAsync()
            ?? "empty";
}
