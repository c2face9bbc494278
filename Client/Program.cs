App.product = "emberwake";
App.Run(args, typeof(GameStart).Assembly, GameStart.Begin);
