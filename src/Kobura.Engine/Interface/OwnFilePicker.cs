namespace Kobura.Engine;

/// <summary>The file picker that every world has: a dialog that walks through folders.</summary>
public sealed class OwnFilePicker(UserInterface screens) : IFilePicker
{
    public void PickPicture(Action<string?> done) => screens.Open<PictureDialog>(d => d.Done = done);
}
