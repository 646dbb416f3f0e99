Console.WriteLine("Quorel");
