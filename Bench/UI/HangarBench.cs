namespace Bench;

/// <summary>What a player waits for as he walks through his ships.</summary>
public sealed class HangarBench : IBenchmark
{
    private const float STEP = 1 / 60f;

    public string Name => "Hangar";

    public void Run(Report report)
    {
        GameContent.Load();
        Await(new LoadUITask());
        PlayerStart.Begin();
        Await(new LoadSceneTask(HangarCore.s_sceneName, dontReload: false));

        HeroInstance[] ships = [.. HeroStorage.Instance.Items.Select(hero => HeroInstance.Create(hero.Id, 1)!)];
        HangarCore hangar = HangarCore.Instance!;
        report.Once("the first ship stands on the platform", () => Stand(ships[0]), "100 ms");
        report.Once($"each of {ships.Length - 1} others, once", () => Array.ForEach(ships[1..], Stand), "1000 ms");
        int next = 0;
        report.Measure("the next ship, seen before", () => Stand(ships[next = (next + 1) % ships.Length]), "16 ms");
        report.Measure("a frame with a ship and its image", () => App.Step(STEP));
        OpenInventory();
        UICheckbox[] groups = [.. new[] { "Blueprints", "Equipment", "Currency", "SkinParts" }
            .Select(group => (UICheckbox)Dev.Find($"InventoryWindow.m_group{group}")!)];
        report.Measure("another group of a full inventory", () =>
        {
            groups[next = (next + 1) % groups.Length].setChecked(true, UICheckbox.Source.Click, tween: true);
            App.Step(STEP);
        }, "30 ms");

        void Stand(HeroInstance ship)
        {
            hangar.LoadModel(ship);
            App.Step(STEP);
        }
    }

    private static void OpenInventory()
    {
        IEnumerable<ItemData> items = [.. CurrencyStorage.Instance.Items, .. EquipmentStorage.Instance.Items];
        PlayerData.Current.Inventory.AddRange(items.Where(item => item.ShowInInventory)
            .Select((item, index) => new ItemPack(item.Id, 10 + index)));
        WindowStack.Create().Push<InventoryWindow>();
        while (!UICore.Instance.WindowIsActive<InventoryWindow>())
            App.Step(STEP);
    }

    private static void Await(TaskBase task)
    {
        for (task.Run(); !task.HasFinished;)
            App.Step(STEP);
    }
}
