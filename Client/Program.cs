App.Run(args, typeof(GameStart).Assembly, GameStart.Begin);
