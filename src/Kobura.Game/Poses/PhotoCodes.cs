using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Poses;

/// <summary>Six characters by which friends see a photo that nobody else does.</summary>
internal static class PhotoCodes
{
    /// <summary>Tells the player the code of an own photo; it gets one if it has none.</summary>
    /// <param name="screen">Whose player asks.</param>
    /// <param name="photo">Its number on the server.</param>
    /// <param name="pressed">Waits for the code.</param>
    /// <param name="closed">Called when the player has read it; who can see the photo may have changed.</param>
    public static void Show(Screen screen, long photo, Widget pressed, Action? closed = null) => screen.Send(
        "getCreationCode", pressed, reply => screen.Interface.Open<PhotoCodeDialog>(d => (d.Photo, d.Code, d.Closed) = (photo, reply[1], closed)), Fields(photo));

    public static ExtraParam[] Fields(long photo) => [new("kind", "photo"), new("id", photo.ToString(CultureInfo.InvariantCulture))];
}
