namespace Kobura.Server.Data;

internal static class Avatars
{
    /// <summary>The player's picture and frame. If there is no record of them, it is created.</summary>
    public static async Task<Avatar> AvatarOf(this KoburaDb db, Player player) =>
        await db.Avatars.FindAsync(player.Id) ?? db.Avatars.Add(new Avatar { PlayerId = player.Id }).Entity;
}
