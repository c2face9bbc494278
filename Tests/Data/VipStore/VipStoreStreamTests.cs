/*
 * Checks that the store's goods survive the way into bytes and back, and that damaged bytes do no
 * harm. Tree is the common sample: ToByteArray writes it and FromByteArray reads it back, whole,
 * with the wrong outer type, or cut and altered at random. The random part accepts a refusal by
 * exception as readily as a readable result.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Tests;

/// <summary>The form in which a server sends the store's goods.</summary>
public sealed class VipStoreStreamTests
{
    private const int DAMAGED_STREAMS = 5000, MOST_SECONDS = 20;

    /// <summary>
    /// Built anew at each use, so no test sees the changes of another. It mixes nested lists,
    /// enums, fractions, flags, a letter outside ASCII and a tab without content, to exercise many
    /// kinds of value.
    /// </summary>
    private static VipStoreData.Category[] Tree =>
    [
        new(3)
        {
            Label = new() { Values = [new(Language.English, "Gold"), new(Language.German, "Gold für alle")] },
            Type = VipStoreCategoryTypes.Gold, ShowVIPInfo = true, BackgroundIcon = "space",
            SubCategories =
            [
                new(4)
                {
                    CurrencyCounter = "Gold", Type = VipStoreSubCategoryTypes.WeeklySpecialPacks,
                    Gifts =
                    [
                        new(7)
                        {
                            SlotId = 101, Award = VipStoreData.Category.SubCategory.Gift.AwardType.SpecialPack,
                                ExtraColor = [1, 0.5f, 0, 1],
                            ExtraRequiredCurrencyType = CurrencyType.ArenaCurrency, CustomCondition = "t_purchaseCount < 3",
                            ItemsAward = [new() { Id = 11456, Count = 80, ShowSmallIcon = true }, new() { Id = 1, Hide = true }],
                        },
                        new(8) { PriceType = VipStoreData.Category.SubCategory.Gift.PriceTypes.PriceAds },
                    ],
                },
            ],
        },
        new(9) { Hide = true },
    ];

    [Test]
    public void ATreeComesBackAsItWas()
    {
        VipStoreData.Category[] read = VipStoreData.FromByteArray<VipStoreData.Category[]>(VipStoreData.ToByteArray(Tree))!;
        // Compared as text because the classes and arrays would otherwise be compared by
        // reference.
        Assert.That(JsonSerializer.Serialize(read), Is.EqualTo(JsonSerializer.Serialize(Tree)));
        // Checked by itself, since a member that JSON leaves out would be missing from both texts
        // alike.
        Assert.That(read[0].SubCategories[0].Gifts[0].Id, Is.EqualTo(7));
    }

    [Test]
    public void OnlyAListOfTabsIsAStore()
    {
        Assert.That(VipStoreData.FromByteArray<VipStoreData.Category[]>(null), Is.Null);
        // A single tab is a readable stream of the wrong type, so the cast has to refuse it.
        Assert.That(() => VipStoreData.FromByteArray<VipStoreData.Category[]>(VipStoreData.ToByteArray(Tree[0])),
            Throws.TypeOf<InvalidCastException>());
    }

    [Test]
    public void DamageEndsInAnErrorOrInHarmlessGoods()
    {
        byte[] whole = VipStoreData.ToByteArray(Tree)!;
        // The fixed seed makes a failure repeatable.
        var random = new Random(41);
        var time = Stopwatch.StartNew();
        for (int i = 0; i < DAMAGED_STREAMS; i++)
        {
            // The range copies the array, so the hits below leave the whole stream intact for the
            // next round. At least one byte remains.
            byte[] damaged = whole[..random.Next(1, whole.Length + 1)];
            for (int hits = random.Next(1, 6); hits > 0; hits--)
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            try
            {
                Assert.That(VipStoreData.FromByteArray<VipStoreData.Category[]>(damaged), Has.None.Null);
            }
            catch (Exception fault) when (fault is not (AssertionException or OutOfMemoryException))
            {
                // Refused, as it should be.
            }
        }

        // Covers the whole loop, so a damaged length that makes reading slow is noticed too.
        Assert.That(time.Elapsed.TotalSeconds, Is.LessThan(MOST_SECONDS));
    }
}
