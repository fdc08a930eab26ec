using System.Numerics;

namespace Kobura.Engine;

public sealed class TextLabel : Component
{
    private const float LetterPixels = 44f;

    // A text nearer to the camera than this shrinks. Otherwise it could fill the picture.
    private const float FullSizeMetres = 2.5f;

    private static readonly Mesh Card = new(
        [new(-0.5f, -0.5f, 0f), new(0.5f, -0.5f, 0f), new(0.5f, 0.5f, 0f), new(-0.5f, 0.5f, 0f)],
        [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        [0, 3, 2, 0, 2, 1],
        "text")
    {
        TexCoords = [new(0f, 1f), new(1f, 1f), new(1f, 0f), new(0f, 0f)],
    };

    private MeshRenderer? _card;
    private Vector3 _size;
    private bool _isStale = true;

    public string Text { get; set => Change(ref field, value); } = "";

    public float LetterMetres { get; set => Change(ref field, value); } = 0.18f;

    public Color Color { get; set => Change(ref field, value); } = Color.White;

    public Color? Outline { get; set => Change(ref field, value); } = Color.FromHex("#2B2233");

    public bool IsRich { get; set => Change(ref field, value); }

    public bool FacesViewer { get; set; } = true;

    public Vector2 Extent
    {
        get
        {
            Refresh();
            return Text.Length > 0 ? new Vector2(_size.X, _size.Y) : Vector2.Zero;
        }
    }

    protected internal override void OnEnable()
    {
        if (_card is not null)
        {
            _card.Object.ActiveSelf = true;
        }
    }

    protected internal override void OnDisable()
    {
        if (_card is not null)
        {
            _card.Object.ActiveSelf = false;
        }
    }

    protected internal override void OnLateFrame(float seconds)
    {
        Refresh();
        if (FacesViewer && _card is not null && Viewer() is { } viewer)
        {
            _card.Transform.Rotation = viewer.Rotation;
            _card.Transform.LocalScale = _size * MathF.Min(1f, Vector3.Distance(viewer.Position, _card.Transform.Position) / FullSizeMetres);
        }
    }

    private void Refresh()
    {
        if (_isStale)
        {
            _isStale = false;
            Write();
        }
    }

    private void Write()
    {
        _card ??= Object.AddChild("Text").Add<MeshRenderer>(r =>
        {
            (r.Mesh, r.CastsShadow) = (Card, false);
            r.Material = new Material("text") { Shading = Shading.Unlit, Transparent = true, IsText = true };
        });
        _card.Enabled = Text.Length > 0;
        if (_card.Enabled)
        {
            var picture = World.Interface.Texts.Draw(Text, LetterPixels, Color, Outline, rich: IsRich);
            _card.Material.Texture = new Texture(picture, "text");
            _card.Transform.LocalScale = _size = new Vector3(picture.Width, picture.Height, LetterPixels) * (LetterMetres / LetterPixels);
        }
    }

    private Transform? Viewer()
    {
        Camera? best = null;
        foreach (var component in World.Live<Camera>())
        {
            var camera = (Camera)component;
            if (camera.Target is null && (best is null || camera.Order > best.Order))
            {
                best = camera;
            }
        }

        return best?.Transform;
    }

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _isStale = true;
        }
    }
}
