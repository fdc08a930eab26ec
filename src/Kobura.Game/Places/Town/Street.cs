using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class Street
{
    public const float West = -47.6f;
    public const float East = 62f;

    public const float ShopFrontsZ = -13.2f;

    /// <summary>The middle of a shop's front. Shops are counted from 0 in the west.</summary>
    public static Vector3 Shop(int number) => new(-33f + (number * 10.4f), 0f, ShopFrontsZ);

    public static Model Draw()
    {
        var m = new Model();
        Surface(m);
        for (int i = 0; i < Shops.All.Length; i++)
        {
            m.Put(ShopHouse.Outside(Shops.All[i], i), Shop(i));
            if (i > 0)
            {
                Alley(m, Shop(i).X - 5.2f, i);
            }
        }

        Furniture(m);
        BackRow(m);
        return m;
    }

    private static void Surface(Model m)
    {
        m.Paint(Palette.Paving, Finish.Paving).Floor(West, -3.6f, East, -0.25f, 0.02f, 2f);
        m.Paint(Palette.Asphalt, Finish.Airy).Floor(West, -9.4f, East, -3.6f, 0.01f);
        m.Paint(Palette.Paving, Finish.Paving).Floor(West, ShopFrontsZ, East, -9.4f, 0.02f, 2f);
        foreach (float z in (ReadOnlySpan<float>)[-3.6f, -9.4f])
        {
            m.Paint(Palette.Stone, Finish.Airy).Block(new Vector3(West, 0f, z - 0.12f), new Vector3(East, 0.06f, z + 0.12f), 0.02f);
        }

        for (float x = West + 3f; x < East - 3f; x += 4f)
        {
            if (MathF.Abs(x) > 4f)
            {
                m.Paint(Palette.Cream, Finish.Airy).Floor(x, -6.57f, x + 1.8f, -6.43f, 0.022f);
            }
        }

        for (int i = 0; i < 6; i++)
        {
            m.Paint(Palette.White, Finish.Airy).Floor(-2.4f, -9f + (i * 0.95f), 2.4f, -8.5f + (i * 0.95f), 0.025f);
        }
    }

    private static void Alley(Model m, float x, int number)
    {
        m.Paint(Palette.Stone, Finish.Airy).Floor(x - 1.2f, ShopFrontsZ - 7f, x + 1.2f, ShopFrontsZ, 0.015f);
        if (number % 2 == 0)
        {
            m.Put(Bicycle.WithNote(number), new Vector3(x - 0.6f, 0f, ShopFrontsZ - 1.6f), 10f);
            m.Put(FlowerPot.Prop, new Vector3(x + 0.7f, 0f, ShopFrontsZ - 0.8f), 0f, 1.2f);
        }
        else
        {
            m.Put(VendingMachine.Prop, new Vector3(x, 0f, ShopFrontsZ - 0.7f));
        }

        for (int i = 0; i < 3; i++)
        {
            m.Paint(i == 1 ? Palette.Lamp : Palette.Coral, Finish.Glow)
                .Ball(new Vector3(x + ((i - 1) * 0.7f), 3.5f - (i == 1 ? 0.15f : 0f), ShopFrontsZ + 0.1f), new Vector3(0.15f, 0.19f, 0.15f));
        }

        m.Rod(Palette.WoodDark, new Vector3(x - 1.25f, 3.75f, ShopFrontsZ + 0.1f), new Vector3(x + 1.25f, 3.75f, ShopFrontsZ + 0.1f), 0.012f, 4);
        m.Solid(new Vector3(x - 1.2f, 0f, ShopFrontsZ - 7f), new Vector3(x + 1.2f, 3f, ShopFrontsZ - 6.6f));
        m.Paint(Palette.Wood).Block(new Vector3(x - 1.2f, 0f, ShopFrontsZ - 7f), new Vector3(x + 1.2f, 1.8f, ShopFrontsZ - 6.8f), 0.02f);
    }

    private static void Furniture(Model m)
    {
        for (int i = 0; i < 11; i++)
        {
            float x = -42f + (i * 10.4f);
            m.Put(StreetLamp.Prop, new Vector3(x + 4.8f, 0f, -10f), 0f);
            if (MathF.Abs(x) > 6f)
            {
                m.Thing(i % 2 == 0 ? "props/tree-round" : "props/tree-cherry", new Vector3(x + 5f, 0f, -2f), i * 77f, 0.8f);
                m.Paint(Palette.GrassDeep, Finish.Airy).Disc(new Vector3(x + 5f, 0.035f, -2f), Vector3.UnitY, 0.7f, 14);
            }
        }

        for (int i = 0; i < Shops.All.Length; i++)
        {
            var front = Shop(i);
            m.Put(i % 2 == 0 ? FlowerPot.Prop : FlowerBed.Prop, front + new Vector3(3f, 0f, 0.6f));
            if (i % 2 == 1)
            {
                m.Put(Bench.Prop, front + new Vector3(-2.4f, 0f, 0.7f));
            }
        }

        m.Put(CafeTable.Prop, Shop(3) + new Vector3(-2.3f, 0f, 2.1f), 90f);
        m.Put(Crates.Fruit, Shop(4) + new Vector3(-2.3f, 0f, 0.75f));
        m.Put(Crates.Fruit, Shop(4) + new Vector3(2.3f, 0f, 0.75f));
        m.Put(MailBox.Prop, new Vector3(5.2f, 0f, -1f), 180f);
        m.Put(BusStop.Prop, new Vector3(30.6f, 0f, -1f), 180f);
        m.Put(SleepingCat.Prop, Shop(0) + new Vector3(-5.4f, 1.5f, -0.45f));
        ReadOnlySpan<(int Shop, string Head, string Line)> boards =
        [
            (0, "TULIPS", "3 FOR 2"), (1, "MELON BREAD", "STILL WARM"), (3, "COCOA", "WITH CAT"), (6, "KITES!", "IT IS WINDY"),
        ];
        foreach (var (shop, head, line) in boards)
        {
            ChalkBoard(m, Shop(shop) + new Vector3(-1.1f, 0f, 2.3f), head, line);
        }

        m.Put(Van.Prop, new Vector3(16.5f, 0f, -4.7f), 90f);
        m.Put(Van.Prop, new Vector3(-30f, 0f, -8.4f), -90f, 1f, Color.FromHex("#FFD9C8"));
        Signpost.Draw(m, new Vector3(4.7f, 0f, -3f), ("SCHOOL", 0f), ("PARK", -90f), ("SHOPS", 180f));
        Signpost.Draw(m, new Vector3(-45f, 0f, -3f), ("PARK", -90f), ("RIVER", 0f), ("SCHOOL", 90f));
        m.Thing("props/bin", new Vector3(-6f, 0f, -1f));
        m.Thing("props/bin", new Vector3(24f, 0f, -10f));
    }

    private static void ChalkBoard(Model m, Vector3 foot, string head, string line)
    {
        foreach (float yaw in (ReadOnlySpan<float>)[90f, -90f])
        {
            var board = new Model();
            board.Post(Palette.Wood, 0f, 0f, 0.16f, 0.62f, 0.95f, 0.03f, 0.01f);
            board.Post(Palette.Board, 0f, 0.16f, 0.17f, 0.54f, 0.72f, 0.025f);
            Lettering.Write(board, head, new Vector3(0f, 0.7f, 0.184f), MathF.Min(0.11f, 0.11f * 0.48f / Lettering.Width(head, 0.11f)), Palette.Mustard);
            Lettering.Write(board, line, new Vector3(0f, 0.47f, 0.184f), MathF.Min(0.08f, 0.08f * 0.46f / Lettering.Width(line, 0.08f)), Palette.White);
            board.Paint(Palette.Rose, Finish.Airy).Disc(new Vector3(0f, 0.3f, 0.184f), Vector3.UnitZ, 0.06f, 6);
            m.Put(board, foot, yaw);
        }

        m.SolidPost(foot, 0.4f, 0.95f, 0.62f);
    }

    private static void BackRow(Model m)
    {
        for (int i = 0; i < 12; i++)
        {
            m.Put(House.Draw(i), new Vector3(-45f + (i * 10.2f), 0f, -28f - (3f * Palette.Chance(i))), (i % 3 * 4f) - 4f);
        }

        for (int i = 0; i < 4; i++)
        {
            m.Put(House.Draw(40 + i), new Vector3(67f + (i % 2 * 1.5f), 0f, -20f + (i * 9.4f)), -90f);
        }

        m.Solid(new Vector3(East, 0f, -30f), new Vector3(East + 1f, 5f, 1f));
        m.Solid(new Vector3(West - 3f, 0f, ShopFrontsZ - 8f), new Vector3(East, 5f, ShopFrontsZ - 7.2f));
        m.Put(Bench.Prop, new Vector3(60.5f, 0f, -6.5f), -90f);
        m.Put(FlowerBed.Prop, new Vector3(60.8f, 0f, -3.6f), 90f);
        m.Put(FlowerBed.Prop, new Vector3(60.8f, 0f, -9.4f), 90f);
        m.Solid(new Vector3(Shop(6).X + 4f, 0f, ShopFrontsZ - 0.6f), new Vector3(East, 3f, ShopFrontsZ - 0.2f));
        m.Paint(Palette.LeafDeep).Block(new Vector3(Shop(6).X + 4.2f, 0f, ShopFrontsZ - 0.8f), new Vector3(East, 1.5f, ShopFrontsZ - 0.1f), 0.2f);
        m.Solid(new Vector3(West - 1f, 0f, ShopFrontsZ - 0.6f), new Vector3(Shop(0).X - 4f, 3f, ShopFrontsZ - 0.2f));
        m.Paint(Palette.LeafDeep).Block(new Vector3(West - 1f, 0f, ShopFrontsZ - 0.8f), new Vector3(Shop(0).X - 4.2f, 1.5f, ShopFrontsZ - 0.1f), 0.2f);
    }
}
