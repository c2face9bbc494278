namespace Game.Data;

/// <content>
/// The tabs with all that is in them. The properties are also the format in which a server sends them, so neither their names nor
/// their order may change: <see cref="VipStoreStream"/> derives both from here.
/// </content>
public sealed partial class VipStoreData
{
    /// <summary>A tab.</summary>
    public sealed class Category
    {
        public Category()
        {
        }

        public Category(int id) => Id = id;

        public Locale? Label { get; set; }
        public string ActiveIcon { get; set; } = "";
        public string DefaultIcon { get; set; } = "";

        /// <summary>The store's background while the tab is chosen.</summary>
        public string BackgroundIcon { get; set; } = "";

        /// <summary>The player's Patron level stands beside the goods.</summary>
        public bool ShowVIPInfo { get; set; }

        /// <summary>Empty: always.</summary>
        public string ShowCondition { get; set; } = "";

        public SubCategory[] SubCategories { get; set; } = [];

        /// <summary>The store does as if it weren't there.</summary>
        public bool Hide { get; set; }

        public VipStoreCategoryTypes Type { get; set; }
        public int Id { get; private set; }

        /// <summary>A sub-tab.</summary>
        public sealed class SubCategory
        {
            public SubCategory()
            {
            }

            public SubCategory(int id) => Id = id;

            public Locale? Label { get; set; }
            public string ActiveIcon { get; set; } = "";
            public string DefaultIcon { get; set; } = "";
            public Gift[] Gifts { get; set; } = [];

            /// <summary>The <see cref="CurrencyType"/> of which the player sees how much he has.</summary>
            public string CurrencyCounter { get; set; } = "";

            /// <inheritdoc cref="Category.ShowCondition"/>
            public string ShowCondition { get; set; } = "";

            /// <inheritdoc cref="Category.Hide"/>
            public bool Hide { get; set; }

            public VipStoreSubCategoryTypes Type { get; set; }
            public int Id { get; private set; }

            /// <summary>One card: what a slot of the real-money store sells.</summary>
            public sealed class Gift
            {
                public Gift()
                {
                }

                public Gift(int id) => Id = id;

                /// <summary>The colour of the ribbon.</summary>
                public enum LabelType { None = 0, RedBonus = 1, OrangeHit = 2, GreenFree = 3 }

                /// <summary>Which look the card takes.</summary>
                public enum AwardType { Subscribe = 0, Ship = 1, Skin = 2, Offer = 3, BattlePass = 4, Other = 5, SpecialPack = 6 }

                public enum PriceTypes { PriceAds = 0, PriceReal = 1 }

                /// <summary>Not shown; for whoever looks through the records.</summary>
                public string Label { get; set; } = "";

                public LabelType ColoredLabel { get; set; }
                public AwardType Award { get; set; }

                /// <summary>The slot of the real-money store that sells it.</summary>
                public int SlotId { get; set; }

                /// <summary>What the slot gives. Ids and counts follow the slot; pictures are the record's own.</summary>
                public Item[] ItemsAward { get; set; } = [];

                public string BackgroundIcon { get; set; } = "";

                /// <summary>The picture of a special pack.</summary>
                public string StaticIcon { get; set; } = "";

                public PriceTypes PriceType { get; set; } = PriceTypes.PriceReal;

                /// <summary>What the player must have gained before he can buy a ship.</summary>
                public CurrencyType ExtraRequiredCurrencyType { get; set; }

                public int ExtraRequiredItems { get; set; }
                public float[]? ExtraColor { get; set; }

                /// <summary>When the player can have it. It may name a limit: <c>t_purchaseCount &lt; 3</c>.</summary>
                public string CustomCondition { get; set; } = "";

                /// <summary>Said while it doesn't hold.</summary>
                public Locale? CustomMessage { get; set; }

                public bool Hide { get; set; }
                public bool HideTimer { get; set; }
                public int Id { get; private set; }

                public sealed class Item
                {
                    public int Id { get; set; }

                    /// <summary>Stands in place of the item's own.</summary>
                    public string ExtraIcon { get; set; } = "";

                    public int Count { get; set; }

                    /// <summary>The sign of a currency stands beside the count.</summary>
                    public bool ShowSmallIcon { get; set; }

                    public bool Hide { get; set; }
                }
            }
        }
    }
}
