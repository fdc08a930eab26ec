using Kobura.Engine;
using Kobura.Game.Customization.Painting;
using Kobura.Game.Customization.People;
using Kobura.Game.Resources.Downloads;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization;

/// <summary>Knows what somebody wears. Change it with <see cref="Dresser.Dress"/>.</summary>
public sealed class Attire : Component
{
    /// <summary>What was put on last.</summary>
    public EquippedKoburaTransfer Record { get; private set; } = new();

    internal void Show(Person person, EquippedKoburaTransfer record)
    {
        Record = record;
        var paintings = World.Get<Paintings>();
        var (look, before) = (paintings.PutOn(Dresser.LookOf(record), record), person.Look);
        if (!look.Accessories.SequenceEqual(before.Accessories) || look with { Accessories = before.Accessories } != before)
        {
            person.Look = look;
        }

        HeldThings.Show(Object, record);
        if (QevAssetManager.IdOf(record.uniformTexture_KEY) is { } id && QevAssetManager.Restore(record.uniformTexture_KEY) is null)
        {
            StartRoutine(Fetch(id));
        }

        if (paintings.Fetch(record) is { } fetched)
        {
            StartRoutine(After(fetched));
        }
    }

    private IEnumerable<Wait> After(Task fetched)
    {
        var asked = Record;
        yield return Wait.For(fetched);
        if (Record == asked)
        {
            Object.Dress(asked);
        }
    }

    /// <summary>Gets what another machine had from the shop. Who has changed meanwhile keeps the new clothes.</summary>
    private IEnumerable<Wait> Fetch(int id)
    {
        var asked = Record;
        var fetched = QevAssetManager.loadAsset(id);
        yield return Wait.For(fetched);
        if (fetched.Result is not null && Record == asked)
        {
            Object.Dress(asked);
        }
    }
}
