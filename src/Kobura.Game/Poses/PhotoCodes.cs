using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Poses;

/// <summary>Six characters by which friends see a photo that nobody else does.</summary>
internal static class PhotoCodes
{
    /// <summary>Tells the player the code of an own photo; it gets one if it has none.</summary>
    public static void Show(Screen screen, long photo, Widget pressed) => screen.Send(
        "getCreationCode", pressed, reply => screen.Interface.Open<PhotoCodeDialog>(d => (d.Photo, d.Code) = (photo, reply[1])), Fields(photo));

    public static ExtraParam[] Fields(long photo) => [new("kind", "photo"), new("id", photo.ToString(CultureInfo.InvariantCulture))];
}
