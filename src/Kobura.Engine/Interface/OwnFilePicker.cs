/*
 * Opens a PictureDialog as the picker and passes the callback on as its Done.
 */
namespace Kobura.Engine;

public sealed class OwnFilePicker(UserInterface screens) : IFilePicker
{
    public void PickPicture(Action<string?> done) => screens.Open<PictureDialog>(d => d.Done = done);
}
